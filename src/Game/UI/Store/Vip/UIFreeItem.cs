using Engine.UI;
using Game.Play;
using Game.UI.Items;

namespace Game.UI.Store.Vip;

/// <summary>One of today's gifts. The player can only take them one after another.</summary>
public sealed class UIFreeItem : UIObject
{
    public int step;
    public required UIItem item;
    public required Button button;
    public required Entity ads;
    public required Entity rewarded;
    public required Entity goLock;
    public required Entity redDot;

    private int id;

    private RowFreeItem Row => DataBase.Current.Tables.FindFreeItem(id, step);

    private int Claimed => DataBase.Current.GetStore().GetStoreFreeItem().GetFreeItem(id).GetStep();

    protected override void Init() => button.Clicked += OnClickButton;

    /// <param name="group">the group in the table of free items</param>
    public void SetUp(int group)
    {
        id = group;
        var (row, claimed) = (Row, Claimed);
        item.SetUp(row.ItemId, row.Amount);
        ads.SetActive(row.IsAd && claimed < step);
        rewarded.SetActive(claimed >= step);
        goLock.SetActive(claimed + 1 < step);
        redDot.SetActive(claimed + 1 == step && !row.IsAd);
    }

    public bool IsAdAvailable() => ads.ActiveSelf && !goLock.ActiveSelf;

    private void OnClickButton()
    {
        if (Claimed + 1 == step)
            this.GetPlayMode()?.FreeItem(id, step, OnRewarded);
        else
            this.ShowItemInfo(Row.ItemId);
    }

    private void OnRewarded()
    {
        var row = Row;
        this.GetUIManager().FindIfThere<UIAcquireItem>()?.Play(item.Transform.Position, row.ItemId, row.Split);
        this.GetUIManager().FindPopup<UIPopupVIP>()?.SetUp();
    }
}
