using System.Numerics;
using Engine.Tweens;
using Engine.UI;
using Game.UI.Items;

namespace Game.UI.Summons;

/// <summary>An item that a summon has brought. It flies in from the monster that has carried it.</summary>
public sealed class UISummonItem : UIObject, IItemClicked
{
    private const float Rise = 256;
    private const float RiseSec = 0.5f;
    private const float FallSec = 0.25f;
    private const float SparksSec = 0.25f;
    private const float GlowSec = 0.4f;

    public required UIItem uiItem;
    public required Entity glow;     // shines behind rare things
    public required Image rays;
    public required Image light;
    public Entity? absorbEffect;
    public required Entity marks;   // the marks are hidden until the thing has landed
    public required Entity x10;
    public required Entity goNew;
    public required Entity goLevelUp;

    private int itemId;
    private bool isRare;
    private Tween flight;

    private static DataBase Data => DataBase.Current;

    protected override void Init()
    {
        if (Entity.Get<Button>() is { } button)
            button.Clicked += ShowInfo;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (this.GetFramework().Exists())
            this.GetUIManager().FindIfThere<UIItemBubble>()?.Close();
    }

    public void SetUp(int id, int level, int amount, bool isX10, bool isNew)
    {
        itemId = id;
        uiItem.SetUp(id, level, amount, true);
        absorbEffect?.SetActive(false);
        x10.SetActive(isX10);
        var grade = Data.Tables.FindItem(id).ItemGrade;
        isRare = grade >= ItemGrade.S;
        glow.SetActive(isRare);
        rays.Color = light.Color = Materials.Current.FindGrade(grade)?.color ?? Color.White;
        goNew.SetActive(isNew && IsWorthNews());
        goLevelUp.SetActive(!goNew.ActiveSelf && CanLevelUp());   // a new gun gets only the mark for new guns, even if it can be levelled up at once
    }

    /// <summary>Removes the mark for a possible level-up if the player has spent what that costs.</summary>
    public void RefreshLevelUp()
    {
        if (goLevelUp.ActiveSelf)
            goLevelUp.SetActive(CanLevelUp());
    }

    public void HideLevelUp() => goLevelUp.SetActive(false);

    public void ItemClicked() => goNew.SetActive(false);

    public void FlyFrom(Vector3 from)
    {
        flight.Complete();
        absorbEffect?.SetActive(false);
        marks.SetActive(false);
        glow.SetActive(false);
        var home = Transform.Position;
        uiItem.Transform.Position = from;
        uiItem.Transform.LocalScale = Vector3.Zero;
        flight = Tween.Sequence()
            .Append(Tween.Move(uiItem.Transform, from + new Vector3(0, Rise, 0), RiseSec).Ease(Ease.OutCubic))
            .Join(Tween.Scale(uiItem.Transform, 1, RiseSec).Ease(Ease.OutCubic))
            .Append(Tween.Move(uiItem.Transform, home, FallSec).Ease(Ease.InCubic))
            .Call(() =>
            {
                uiItem.Transform.Position = Transform.Position;   // the cell has moved if the window has changed its size meanwhile
                marks.SetActive(true);
                glow.SetActive(isRare);
                glow.Transform.LocalScale = new Vector3(0.3f);
                Tween.Scale(glow.Transform, 1, GlowSec).Ease(Ease.OutBack);
                absorbEffect?.SetActive(true);
            })
            .Interval(SparksSec)
            .OnCompleted(() => absorbEffect?.SetActive(false));
    }

    private bool IsWorthNews()
    {
        var row = Data.Tables.FindItem(itemId);
        return row.ItemType is not (ItemType.Currency or ItemType.Equipment)
            && (row.ItemType != ItemType.FixedWeapon || row.ItemGrade > ItemGrade.A);
    }

    private bool CanLevelUp() => Data.GetLobby().GetInventory().FindItem(itemId) is var item && item.IsFixedWeapon() && item.CanLevelUp();

    private void ShowInfo()
    {
        this.ShowItemInfo(itemId);
        Data.GetLobby().GetInventory().FindItem(itemId).SetNew(false);
    }
}
