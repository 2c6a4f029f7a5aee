using Engine.UI;
using Game.Play;
using Game.UI.Common;

namespace Game.UI.Battle;

/// <summary>Tells the player that the current scene can be skipped. Any press skips it, not only one on this sign.</summary>
[InRun]
public sealed class UIHurry : UIObject
{
    protected override void Init()
    {
        Entity.GetOrAdd<CanvasGroup>().TakesTouches = false;
        ViewOrder.Raise(this, ViewOrder.Hint);   // the view that blocks the screen during a scene would otherwise cover this sign
        this.GetMode<DungeonMode>()?.News.Prepared += () => this.GetMode<DungeonMode>()?.HelicopterCutScene?.Skippable += Show;
        Close();
    }

    private void Show(bool isSkippable)
    {
        if (isSkippable)
            Open();
        else
            Close();
    }
}
