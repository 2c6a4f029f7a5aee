namespace Zantor.UI;

/// <summary>A view that takes all touches while it is open.</summary>
public interface IBlockingView
{
    void Open();

    void Close();
}
