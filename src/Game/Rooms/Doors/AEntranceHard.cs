using Engine.Drawing;
using Game.Play;
using Game.UI.Trials;

namespace Game.Rooms.Doors;

/// <summary>Leads to stronger monsters and a prize that it shows.</summary>
public sealed class AEntranceHard : AEntrance
{
    public required TextRenderer title;
    public required SpriteRenderer item;
    public required TextRenderer amount;
    public string localizeKey = "";

    /// <summary>Nobody is led to it.</summary>
    public override bool IsWayOut => false;

    protected override void ShowInfo()
    {
        var reward = DataBase.Current.GetDungeon().GetStage().GetHardReward();
        title.Text = RowText.GetText(localizeKey);
        item.Sprite = Icons.GetIcon(ItemQueries.FindItem(GetFramework().GetTableStore(), reward.GetItemId()).Icon);
        amount.Text = NumberFormat.FormatCount(reward.GetAmount());
    }

    protected override void OnSelect()
    {
        if (this.GetUIManager()?.FindPopup<UIPopupEntranceHard>() is not { } popup)
            return;
        popup.Open();
        popup.OnSelect += () => this.GetMode<DungeonMode>()?.EnterHard();
    }
}
