namespace Game.UI.Common;

/// <summary>Shows the player what he has got. Whoever wants his attention too waits for its end.</summary>
public interface IShowsNews
{
    bool IsBusy { get; }
}

public static class News
{
    public static bool IsShowingNews(this UIManager views) => views.FindViews<IShowsNews>().Any(view => view.IsBusy);
}
