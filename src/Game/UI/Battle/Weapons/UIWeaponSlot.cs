using System.Numerics;
using Engine.Tweens;
using Engine.UI;
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Battle.Weapons;

/// <summary>A weapon of the hero at the lower edge of the screen. The weapon in use is larger.</summary>
public sealed class UIWeaponSlot : UIObject, IPointerClick
{
    private const float SelectedScale = 1.2f;
    private const float SelectSec = 0.2f;

    public enum Type
    {
        FixedFire = 0,
        MovingFire = 1,
    }

    public Type slotType;
    public required Element ani;
    public required UIMagazine magazine;
    public required UIIcon icon;
    public required UIGrade grade;
    public required Text levelText;
    public required UIWeaponSubCategory subCategory;
    public required Text enforceText;

    private Toggle toggle = null!;
    private Tween growth;
    private Vector3 home;

    /// <summary>
    /// Whether the slot grows when its weapon is chosen. Switched off while a lesson moves the slot; switching it on gives the slot its right size again.
    /// </summary>
    public bool AnimateSelection
    {
        get;
        set
        {
            field = value;
            if (!this.Exists())
                return;   // the run has ended, so the slot no longer exists
            growth.Kill();
            var size = toggle.IsOn ? SelectedScale : 1;
            ani.Transform.LocalScale = new Vector3(size, size, 1);
        }
    } = true;

    public int WeaponId { get; private set; }

    protected override void Init()
    {
        toggle = Entity.GetOrAdd<Toggle>();
        toggle.IsInteractable = false;   // the hero changes weapons automatically, so the player cannot select a slot
        toggle.Changed += OnToggleChanged;
        home = ani.Transform.LocalPosition;
    }

    public Type GetSlotType() => slotType;

    public void SetUp(int itemId, int level)
    {
        WeaponId = itemId;
        ani.Transform.LocalPosition = home;
        var tables = this.GetTableStore();
        var item = tables.FindItem(itemId);
        icon.SetUp(item.Icon);
        grade.SetGrade(item.ItemGrade);
        var weapon = tables.FindWeaponNew(itemId);
        levelText.Content = level < weapon.MaxLevel ? NumberFormat.FormatLevel(level) : RowText.GetText("Level_Last");
        subCategory.SetUp(weapon.SubCategory);
        if (weapon.Category is WeaponCategory.Moving or WeaponCategory.Helicopter)
            enforceText.Content = "";
        else if (weapon.Category == WeaponCategory.Fixed)
            enforceText.Content = NumberFormat.FormatPlus(DataBase.Current.GetDungeon().GetHero().GetFixedWeapon().GetEnforce());
    }

    public void SetAmmo(int rounds, int size) => magazine.SetAmmo(rounds, size);

    public void StartReload(float seconds) => magazine.StartReload(seconds);

    public void StopReload() => magazine.StopReload();

    public void SetSelected(bool selected) => toggle.IsOn = selected;

    public void OnPointerClick(in PointerEvent pointer) => OnClick();

    /// <summary>Shows the details of the weapon, if the player owns it.</summary>
    public void OnClick()
    {
        if (DataBase.Current.GetLobby().GetInventory().FindItem(WeaponId).IsOwned())
            this.ShowItemInfo(WeaponId);
    }

    private void OnToggleChanged(bool isOn)
    {
        if (!AnimateSelection)
            return;
        growth.Kill();
        var (from, to) = isOn ? (1f, SelectedScale) : (SelectedScale, 1f);
        ani.Transform.LocalScale = new Vector3(from, from, 1);
        growth = Tween.Scale(ani.Transform, to, SelectSec);
    }
}
