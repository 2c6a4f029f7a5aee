using Engine;
using Engine.UI;
using Sdk.Forms;

namespace Sdk.Rating;

/// <summary>
/// Asks the player to rate the game with stars, like the app store of a phone. Such a store does not tell the program the answer, so the
/// stars only stay on this machine.
/// </summary>
public sealed class RatingForm : SystemForm
{
    private const string Key = "StoreRating";

    public Button[] stars = [];
    public required Button btnLater;

    /// <summary>Shows the form and waits until it is closed, with or without stars.</summary>
    public static Task Ask()
    {
        var (form, closed) = (Open<RatingForm>(), new TaskCompletionSource());
        form.btnLater.Clicked += Close;
        for (var i = 0; i < form.stars.Length; i++)
        {
            var count = i + 1;
            form.stars[i].Clicked += () =>
            {
                Runtime.Current.Settings.SetInt(Key, count);
                Close();
            };
        }
        return closed.Task;

        void Close()
        {
            form.Entity.Destroy();
            closed.SetResult();
        }
    }
}
