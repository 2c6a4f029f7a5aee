namespace Game.Play;

/// <summary>Shows the player what he has got. Whatever else wants his attention waits for its end, also the number of his strength.</summary>
public interface IShowsNews
{
    bool IsBusy { get; }
}

public static class News
{
    public static bool IsShowingNews(this UIManager views) => views.FindViews<IShowsNews>().Any(view => view.IsBusy);
}
