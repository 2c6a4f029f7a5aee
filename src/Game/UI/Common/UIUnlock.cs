using Engine.UI;
using Game.Fights.Characters;

namespace Game.UI.Common;

/// <summary>Says for a moment what is new.</summary>
public sealed class UIUnlock : UIObject
{
    private const float ShownSec = 2;

    private readonly Cooldown shown = new();

    public required Text msg;

    protected override void Init() => Entity.SetActive(false);

    protected override void Release()
    {
        shown.Stop();
        base.Release();
    }

    /// <summary>Whatever it said before is over.</summary>
    public void SetUp(string unlockMsg)
    {
        msg.Content = unlockMsg;
        Entity.SetActive(true);
        shown.Start(ShownSec, () => Entity.SetActive(false));
    }
}
