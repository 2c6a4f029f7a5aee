using Engine.UI;
using Sdk.Forms;

namespace Sdk.Push;

/// <summary>Stands in for the page of the system's settings where the player allows or forbids notifications.</summary>
public sealed class NotificationPage : SystemForm
{
    public required Toggle areAllowed;
    public required Button btnBack;

    public static void Show(bool areOn, Action<bool> leave)
    {
        var page = Open<NotificationPage>();
        page.areAllowed.SetSilently(areOn);
        page.btnBack.Clicked += () =>
        {
            page.Entity.Destroy();
            leave(page.areAllowed.IsOn);
        };
    }
}
