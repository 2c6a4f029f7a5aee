/*
 * Reads the loot and the play time from the current run: the list is filled anew on each opening,
 * the time is written in every tick.
 */
using Engine.UI;
using Game.UI.Weapons;
using Game.UI.Widgets;

namespace Game.UI.Results;

/// <summary>Shows the loot of the run so far.</summary>
[InRun]
public sealed class UIPopupInventory : UIPopup
{
    public required Text playTimeText;
    public required Button button_weaponInventory;
    public required UIRewardList rewardList;
    public required Entity panel;

    private RunningTime playTime;

    protected override void Init()
    {
        base.Init();
        button_weaponInventory.Clicked += () => this.GetUIManager().FindPopup<UIPopupWeaponInventory>()?.Open();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        // Without the multiplier, the cells show the amounts as found, not with the bonus of the
        // run.
        rewardList.SetUp(applyMulti: false);
    }

    protected override void Tick(float deltaTime) => playTime.Show(playTimeText, DataBase.Current.GetDungeon().GetPlaySec());
}
