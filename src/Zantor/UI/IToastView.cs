namespace Zantor.UI;

public interface IToastView
{
    void ShowToast(string message);
}
