using System.Numerics;
using Engine.Tweens;
using Engine.UI;
using Game.Sound;

namespace Game.UI.Gear.Inventory;

public enum InventoryTabType
{
    MovingWeapon = 0,
    Equipment = 1,
    Hero = 2,
    Relic = 3,
    Rune = 4,
}

/// <summary>A tab of the inventory, which shows the things of one kind. While it is chosen it has another picture.</summary>
public sealed class UIInventoryTab : UIObject
{
    public InventoryTabType type;
    public required Button root;
    public required Button fucus;
    public Entity? goLock;

    private Tween bounce;

    public event Action<UIInventoryTab>? OnTab;

    public InventoryTabType Type => type;

    public Vector3 FocusScale { get; private set; }

    // Runes are unlocked together with relics, as both are won in the same kind of run.
    private bool IsUnlocked => type is not (InventoryTabType.Relic or InventoryTabType.Rune) || DataBase.Current.GetOperationRank().IsUnlocked(OperationRankUnlock.Relic);

    protected override void Init()
    {
        FocusScale = fucus.Transform.LocalScale;
        root.Clicked += OnClickRoot;
        fucus.Clicked += OnClickFocus;
        root.IsTab = fucus.IsTab = fucus.IsChosen = true;
        root.ClickLike("tab");
        fucus.ClickLike("tab");
    }

    /// <summary>Whether these things are unlocked. If not, tells the player at which rank of the camp they will be.</summary>
    public bool CanSelect()
    {
        if (IsUnlocked)
            return true;
        this.GetUIManager().ShowToast(RowText.GetUnlockLevelText(OperationRankUnlock.Relic));
        return false;
    }

    public void SetFocus(bool isFocused)
    {
        root.Entity.SetActive(!isFocused);
        fucus.Entity.SetActive(isFocused);
        goLock?.SetActive(!IsUnlocked);
        bounce.Kill();
        fucus.Transform.LocalScale = isFocused ? Vector3.One : FocusScale;
        if (!isFocused)
            return;
        bounce = Tween.Sequence().Unscaled()
            .Append(Tween.Scale(fucus.Transform, 0.9f, 0.1f).Ease(Ease.OutCubic))
            .Append(Tween.Scale(fucus.Transform, 1.02f, 0.14f).Ease(Ease.OutCubic))
            .Append(Tween.Scale(fucus.Transform, 1, 0.1f).Ease(Ease.OutSine));
    }

    public void OnClickRoot() => Choose();

    public void OnClickFocus() => Choose();

    private void Choose()
    {
        if (CanSelect())
            OnTab?.Invoke(this);
    }
}
