using Game.UI.Common;

namespace Game.Rooms.Goals;

/// <summary>Blocks the player's input until it is disposed of, even after an error.</summary>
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
