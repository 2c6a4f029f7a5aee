namespace Zantor.UI;

/// <summary>Covers the screen while something loads.</summary>
public interface ILoadingView
{
    void ShowLoading(string text);

    void HideLoading();
}
