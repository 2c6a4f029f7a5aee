namespace Game.Play;

/// <summary>A view that shows new items to the player. Other messages, and the change of the combat power, wait until it closes.</summary>
public interface IShowsNews
{
    bool IsBusy { get; }
}

public static class News
{
    public static bool IsShowingNews(this UIManager views) => views.FindViews<IShowsNews>().Any(view => view.IsBusy);
}
