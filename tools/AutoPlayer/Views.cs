using System.Numerics;
using Engine.UI;
using Sdk.Forms;

namespace AutoPlayer;

/// <summary>Finds the controls on the screen that can be pressed.</summary>
internal sealed class Views(Runtime runtime)
{
    // When a popup or a page of results has several controls, the first of these is the one that most players press.
    private static readonly string[] answers =
    [
        "enterButtonFree", "btnShortCut", "nextBigButton", "retryButton", "nextButton", "button_ok", "button_only_ok", "btnConfirm", "btnEnter", "btnMove", "buttonReward", "btnReward", "reward", "buttonGet", "btnOk", "btnNext", "next",
        "btnSpin", "buttonSpin", "spin", "btnSelect", "buttonSelect", "select", "close", "btnClose",
    ];

    private static readonly string[] offers = ["roulette", "open", "selectNext", "selectClear", "select", "selectTrialClear", "pickup", "take", "btnPickup", "selectHealth", "buy"];

    public Vector2? Find(string name)
    {
        foreach (var control in runtime.Scenes.FindAll<Control>())
        {
            if (IsNamed(control, name) && PlaceOf(control) is { } place)
                return place;
        }
        return null;
    }

    /// <summary>The place of the control that an open popup, form or page of results waits for.</summary>
    public Vector2? FindAnswer()
    {
        if (runtime.Scenes.Find<SystemForm>() is { } form)
            return FindClose(form.Entity);
        var views = Framework.GetInstance().GetUIManager();
        Entity? asked = views.GetTopPopup()?.Entity;
        if (asked == null && views.CurrentPage is { } page && page.GetType().Name.Contains("Reward", StringComparison.Ordinal))
            asked = page.Entity;
        return asked == null ? null : FindIn(asked, answers) ?? FindClose(asked);
    }

    /// <summary>The place of a button that floats over something in the room.</summary>
    public Vector2? FindOffer()
    {
        foreach (var control in runtime.Scenes.FindAll<Control>())
        {
            if (control.IsLive && Array.Exists(offers, name => IsNamed(control, name)) && PlaceOf(control) is { } place)
                return place;
        }
        return Find("selectLeave");   // at the top of the tower the only choice is to leave
    }

    public Vector2? FindClose(Entity popup)
    {
        foreach (var shortcut in popup.GetAllInChildren<Shortcut>())
        {
            if (shortcut.Entity.Get<Control>() is { } control && PlaceOf(control) is { } place)
                return place;
        }
        return PlaceIn(popup);
    }

    private Vector2? FindIn(Entity view, string[] names)
    {
        var controls = view.GetAllInChildren<Control>();
        foreach (var name in names)
        {
            foreach (var control in controls)
            {
                if (IsNamed(control, name) && PlaceOf(control) is { } place)
                    return place;
            }
        }
        return null;
    }

    /// <summary>The place of the first control in the view that can be pressed.</summary>
    public Vector2? PlaceIn(Entity view)
    {
        foreach (var control in view.GetAllInChildren<Control>())
        {
            if (PlaceOf(control) is { } place)
                return place;
        }
        return null;
    }

    // The button inside a widget is known by the widget's name.
    private static bool IsNamed(Control control, string name) =>
        control.Entity.Name == name || (control.Entity.Name == "button" && control.Entity.Parent?.Name == name);

    // The place of a control, or null when something covers it.
    public Vector2? PlaceOf(Control control)
    {
        if (!control.IsLive || control.Entity.Get<Element>() is not { } element)
            return null;
        var place = element.ScreenBox.Center;
        return runtime.Interface.CanReach(control.Entity, place) ? place : null;
    }

    /// <summary>The place of a control. While a list hides it, the hands drag the list towards it.</summary>
    public Vector2? Reach(Control control, Hands hands)
    {
        if (control.Entity.GetInParents<ScrollView>()?.Viewport is { ScreenBox: var window } list && control.Entity.Get<Element>() is { ScreenBox.Center: var place }
            && !window.Contains(place) && runtime.Interface.CanReach(list.Entity, window.Center))
        {
            hands.Drag(window.Center, Vector2.Clamp(window.Center - place, -window.Size / 2, window.Size / 2));
            return null;
        }
        return PlaceOf(control);
    }
}
