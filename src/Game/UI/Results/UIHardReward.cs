using System.Globalization;
using Engine.UI;
using Game.Play;
using Game.Sound;
using Game.UI.Widgets;

namespace Game.UI.Results;

/// <summary>Shows the extra prize for a stage that was cleared on hard difficulty.</summary>
public sealed class UIHardReward : UIObject
{
    private const float ShownSec = 2;

    public required UIIcon icon;
    public required Text amount;

    protected override void Init()
    {
        this.GetUIManager().AddObject(this);
        this.GetMode<DungeonMode>()?.News.PrizeWon += Process;
        Close();
    }

    /// <summary>Shows the prize. The task ends when the player has seen it.</summary>
    public async Task Process(int itemId, int count)
    {
        icon.SetUp(DataBase.Current.Tables.FindItem(itemId).Icon);
        amount.Content = count.ToString(CultureInfo.InvariantCulture);
        Open();
        this.GetSoundManager()?.PlayCue(nameof(UIHardReward), "sound");
        await Wait.Seconds(ShownSec, GetCancellationToken());
        Close();
    }
}
