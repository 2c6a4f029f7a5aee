using Engine;
using Engine.UI;
using Sdk.Forms;

namespace Sdk.Rating;

/// <summary>Asks for stars as the store of a phone does, which tells no program what the player has answered. They stay on this machine.</summary>
public sealed class RatingForm : SystemForm
{
    private const string Key = "StoreRating";

    public Button[] stars = [];
    public required Button btnLater;

    /// <summary>Ends when the player has closed the form, with or without stars.</summary>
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
