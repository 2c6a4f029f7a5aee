using Engine;
using Engine.UI;

namespace Sdk.Consent;

/// <summary>Asks whether advertisements may be chosen for the player.</summary>
public sealed class ConsentForm : Component
{
    private const int AboveAll = 50;

    public required Button btnYes;
    public required Button btnNo;

    public static void Ask(Action<bool> answer)
    {
        var form = Runtime.Current.Layouts.Build<ConsentForm>();
        form.btnYes.Clicked += () => Close(true);
        form.btnNo.Clicked += () => Close(false);
        Runtime.Current.Scenes.Persistent.Add(form.Entity).Get<Canvas>()!.Order = AboveAll;

        void Close(bool mayChoose)
        {
            form.Entity.Destroy();
            answer(mayChoose);
        }
    }
}
