using Engine.UI;
using Sdk.Forms;

namespace Sdk.Push;

/// <summary>The page of the system's settings on which the player allows a program to notify him, or forbids it.</summary>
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
