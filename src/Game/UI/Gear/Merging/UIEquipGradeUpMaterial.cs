namespace Game.UI.Gear.Merging;

/// <summary>A piece of armour that can be used up to level up another one. A tap chooses it.</summary>
public sealed class UIEquipGradeUpMaterial : UIObject
{
    public required UIEquip equip;
    public required Entity selected;

    public event Action<long>? OnSelect;

    public long Uid => equip.Uid;

    public bool IsSelected => selected.ActiveSelf;

    protected override void Init() => equip.OnSelect += OnSelectEquip;

    public void SetUp(long uid)
    {
        selected.SetActive(false);
        equip.SetUp(uid);
    }

    public void Select() => selected.SetActive(true);

    private void OnSelectEquip(long uid)
    {
        selected.SetActive(!IsSelected);
        OnSelect?.Invoke(uid);
    }
}
