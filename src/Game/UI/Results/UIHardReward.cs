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

    private ASound sound = null!;

    protected override void Init()
    {
        sound = SoundKit.AddSound(Entity, nameof(UIHardReward), "sound");
        sound.Entity.SetActive(false);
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
        sound.Entity.SetActive(true);
        await Wait.Seconds(ShownSec, GetCancellationToken());
        sound.Entity.SetActive(false);
        Close();
    }
}
