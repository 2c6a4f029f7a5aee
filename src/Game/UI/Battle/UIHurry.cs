using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Battle;

/// <summary>Tells that a scene can be skipped. Any press skips it, not only one on this sign.</summary>
[InRun]
public sealed class UIHurry : UIObject
{
    protected override void Init()
    {
        Entity.GetOrAdd<CanvasGroup>().TakesTouches = false;
        ViewOrder.Raise(this, ViewOrder.Hint);   // above the view that blocks the screen during a scene
        this.GetUIManager().AddObject(this);
        Close();
    }
}
