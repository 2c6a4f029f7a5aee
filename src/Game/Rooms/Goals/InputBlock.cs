using Game.UI.Common;

namespace Game.Rooms.Goals;

/// <summary>Keeps the player from pressing anything until it is disposed of, however what it guards has ended.</summary>
internal readonly struct InputBlock : IDisposable
{
    private readonly UIBlocking? overlay;

    private InputBlock(UIBlocking? overlay) => this.overlay = overlay;

    public static InputBlock Begin(IPoolable asker)
    {
        var overlay = asker.GetUIManager().FindIfThere<UIBlocking>();
        overlay?.Open();
        return new InputBlock(overlay);
    }

    public void Dispose()
    {
        if (overlay.Exists())
            overlay.Close();
    }
}
