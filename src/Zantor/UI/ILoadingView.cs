namespace Zantor.UI;

public interface ILoadingView
{
    /// <summary>Whether any part of the view can still be seen.</summary>
    bool IsShown { get; }

    void ShowLoading(string text);

    void HideLoading();
}
