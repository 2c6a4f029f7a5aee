using Game.Play;
using Game.UI.Common;
using Game.UI.Quest;

namespace AutoPlayer;

/// <summary>What lies in front of a player who is not in a fight.</summary>
/// <param name="Name">the kind of thing: a speech, a hand that points at a control, or a view</param>
/// <param name="Text">what there is to read</param>
public readonly record struct Sight(string Name, string Text)
{
    public static Sight Find(UIManager views)
    {
        if (views.FindIfThere<UITutorial>() is { } tutorial && tutorial.IsTutorialShowing())
            return new("speech", tutorial.dialogue.text.Content);
        var blocking = views.FindIfThere<UIBlocking>();
        if (blocking is { IsPointing: true, hand.Parent: { } control })
            return Of($"hand-{(control.Name == "button" ? control.Parent?.Name : control.Name)}");
        if (blocking is { Entity.ActiveInHierarchy: true })
            return new("", "");
        if (views.FindViews<IShowsNews>().Where(view => view.IsBusy).MaxBy(IsOnTop) is { } news)
            return Of(news.GetType().Name);
        if (views.GetTopPopup() is { } popup)
            return Of(popup.GetType().Name);
        return views.FindIfThere<UIGuideQuestReward>() is { Entity.ActiveInHierarchy: true } ? Of(nameof(UIGuideQuestReward)) : new("", "");
    }

    /// <summary>Whether a speech appears that is not there as a whole yet.</summary>
    public static bool IsBeingSaid(UIManager views) =>
        views.FindIfThere<UITutorial>() is { dialogue.next.ActiveSelf: false } tutorial && tutorial.IsTutorialShowing();

    // Whether the news cover the page that has brought them, such as a hero in the hall of summons.
    private static bool IsOnTop(IShowsNews news) => news is UIObject { Entity.ActiveInHierarchy: true } and not UIPage;

    // Of views, only the name is known; it is about as long as their title.
    private static Sight Of(string name) => new(name, name);
}
