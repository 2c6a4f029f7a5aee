using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Items;

/// <summary>The card of something that can be collected. The mark for new things disappears when the card is first tapped.</summary>
public abstract class UICollectionCard : UIObject
{
    public required Button button;
    public required UIIcon icon;
    public required Text progress;
    public required Text level;
    public required Entity canLevelUp;
    public required UIGrade grade;
    public required Text nameText;
    public required Entity goNew;

    public event Action<int>? OnClick;

    public int ItemId { get; protected set; }

    protected static DataBase Data => DataBase.Current;

    protected override void Init() => button.Clicked += OnClickButton;

    private void OnClickButton()
    {
        OnClick?.Invoke(ItemId);
        var item = Data.GetLobby().GetInventory().FindItem(ItemId);
        if (!item.IsValid())
            return;
        item.SetNew(false);
        goNew.SetActive(item.IsNew());
    }
}
