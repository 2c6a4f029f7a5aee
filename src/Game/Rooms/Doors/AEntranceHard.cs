using Engine.Drawing;
using Game.Play;
using Game.UI.Tower;

namespace Game.Rooms.Doors;

/// <summary>The gate to a hard stage, with stronger monsters. It shows the prize.</summary>
public sealed class AEntranceHard : AEntrance
{
    public required TextRenderer title;
    public required SpriteRenderer item;
    public required TextRenderer amount;
    public string localizeKey = "";

    /// <summary>Whether the player's guide quest asks for a hard stage. The guide does not continue before that.</summary>
    public static bool IsAsked => DataBase.Current.GetQuest().GetCurrentGuideQuest().Asks(RecordType.ClearHardStage);

    /// <summary>The arrow points to this gate only for players whose quest asks for it.</summary>
    public override bool IsWayOut => IsAsked;

    public override string Sign => "icon/quest";

    protected override void ShowInfo()
    {
        var reward = DataBase.Current.GetDungeon().GetStage().GetHardReward();
        title.Text = RowText.GetText(localizeKey);
        item.Sprite = Icons.GetIcon(this.GetTableStore().FindItem(reward.GetItemId()).Icon);
        amount.Text = NumberFormat.FormatPlus(reward.GetAmount());   // without the sign it reads like a price
    }

    protected override void OnSelect()
    {
        if (this.GetUIManager().FindPopup<UIPopupEntranceHard>() is not { } popup)
            return;
        popup.Open();
        popup.OnSelect += () => this.GetMode<DungeonMode>()?.EnterHard();
    }
}
