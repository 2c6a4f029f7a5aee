using Engine.UI;
using Game.Fights.Characters;

namespace Game.UI.Common;

/// <summary>Shows the name of a newly unlocked feature for a moment.</summary>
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

    /// <summary>Replaces the name that is shown.</summary>
    public void SetUp(string unlockMsg)
    {
        msg.Content = unlockMsg;
        Entity.SetActive(true);
        shown.Start(ShownSec, () => Entity.SetActive(false));
    }
}
