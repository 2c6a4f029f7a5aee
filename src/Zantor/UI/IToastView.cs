namespace Zantor.UI;

/// <summary>Shows short messages that go away by themselves.</summary>
public interface IToastView
{
    void ShowToast(string message);
}
