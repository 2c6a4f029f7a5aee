using Engine.UI;
using Game.UI.Weapons;

namespace Game.UI.Results;

/// <summary>What the run has brought so far.</summary>
[InRun]
public sealed class UIPopupInventory : UIPopup
{
    public required Text playTimeText;
    public required Button button_weaponInventory;
    public required UIRewardList rewardList;
    public required Entity panel;

    private int shownSec = -1;

    protected override void Init()
    {
        base.Init();
        button_weaponInventory.Clicked += () => this.GetUIManager()?.FindPopup<UIPopupWeaponInventory>()?.Open();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        rewardList.SetUp(applyMulti: false);
    }

    protected override void Tick(float deltaTime)
    {
        var seconds = DataBase.Current.GetDungeon().GetPlaySec();
        if (seconds == shownSec)
            return;
        shownSec = seconds;
        playTimeText.Content = NumberFormat.FormatDurationInt(seconds);
    }
}
