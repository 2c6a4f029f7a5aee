using Engine;
using Engine.UI;
using Sdk.Forms;

namespace Sdk.Rating;

/// <summary>Asks the player to rate the game, opens the page for it, and says thank you.</summary>
public sealed class RatingForm : SystemForm
{
    public required Entity question;
    public required Entity thanks;
    public required Button btnLater;
    public required Button btnRate;
    public required Button btnDone;

    /// <summary>Shows the form and waits until the player has closed it.</summary>
    public static Task Ask(string page)
    {
        var (form, closed) = (Open<RatingForm>(), new TaskCompletionSource());
        form.btnRate.Clicked += () =>
        {
            Runtime.Current.Application.OpenAddress(page);
            form.question.SetActive(false);
            form.thanks.SetActive(true);
        };
        foreach (var button in (ReadOnlySpan<Button>)[form.btnLater, form.btnDone])
        {
            button.Clicked += () =>
            {
                form.Entity.Destroy();
                closed.SetResult();
            };
        }
        return closed.Task;
    }
}
