using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Battle;

/// <summary>Tells that what is shown can be cut short. Any press does it, here or elsewhere.</summary>
[InRun]
public sealed class UIHurry : UIObject
{
    protected override void Init()
    {
        Entity.GetOrAdd<CanvasGroup>().TakesTouches = false;
        ViewOrder.Raise(this, ViewOrder.Hint);   // the screen is blocked meanwhile
        this.GetUIManager().AddObject(this);
        Close();
    }
}
