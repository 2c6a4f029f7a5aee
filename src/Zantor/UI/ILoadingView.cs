namespace Zantor.UI;

public interface ILoadingView
{
    void ShowLoading(string text);

    void HideLoading();
}
