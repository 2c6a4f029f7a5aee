using Engine;
using Engine.UI;

namespace Sdk.Forms;

/// <summary>Stands in for a form of the operating system. It is above the game and stays open when the scene behind it changes.</summary>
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
