using Engine;
using Engine.UI;

namespace Sdk.Forms;

/// <summary>Stands in for a form of the player's system: it lies above the game, and stays when the game changes its scene behind it.</summary>
public abstract class SystemForm : Component
{
    private const int AboveAll = 50;

    protected static TForm Open<TForm>()
        where TForm : SystemForm
    {
        var form = Runtime.Current.Layouts.Build<TForm>();
        Runtime.Current.Scenes.Persistent.Add(form.Entity).Get<Canvas>()!.Order = AboveAll;
        return form;
    }
}
