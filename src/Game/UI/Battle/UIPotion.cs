using Engine.UI;
using Game.Fights;
using Game.Fights.Characters;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Battle;

/// <summary>The button that drinks a potion. Without a potion it is hidden.</summary>
public sealed class UIPotion : UIObject
{
    public required UIIcon icon;
    public required Text amountText;

    private RowItem rowItem;
    private bool isTaught;

    public event Action? OnUse;

    protected override void Init()
    {
        Entity.GetOrAdd<Button>().Clicked += OnClick;
        Entity.Add(new ItemWatch(OnItemChanged));
        Close();
    }

    // The player is told what a potion is for when he needs one for the first time.
    protected override void Tick(float deltaTime)
    {
        if (isTaught || this.GetPlayer() is not { } hero || hero.GetHp() > hero.GetHpMax() / 2)
            return;
        isTaught = true;
        this.TeachOnce(Lesson.Potion);
    }

    public void SetUp(int itemId)
    {
        rowItem = this.GetTableStore().FindItem(itemId);
        icon.SetUp(rowItem.Icon);
        Refresh();
    }

    public void Refresh()
    {
        amountText.Content = NumberFormat.FormatCount(GetCount());
        if (!HasAny() || OnUse == null)   // without a listener there is no hero who could drink the potion
        {
            Close();
            return;
        }
        Open();
    }

    public int GetCount() => DataBase.Current.GetDungeon().GetInventory().GetAmount(rowItem.Id);

    public bool HasAny() => GetCount() > 0;

    public void OnClick()
    {
        Guide.HideGuides(Lesson.Potion);
        OnUse?.Invoke();
        Refresh();
    }

    private void OnItemChanged(int itemId)
    {
        if (itemId == rowItem.Id)
            Refresh();
    }
}
