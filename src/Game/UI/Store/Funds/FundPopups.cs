using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Store.Funds;

/// <summary>Pays for dungeons that were cleared.</summary>
[InLobby]
public sealed class UIPopupFundDungeon : UIPopupFund
{
    public override FundCategory Category => FundCategory.Dungeon;
}

/// <summary>Pays for the level of the gun summon.</summary>
[InLobby]
public sealed class UIPopupFundSummonWeaponLevel : UIPopupFund
{
    public override FundCategory Category => FundCategory.SummonWeaponLevel;
}

/// <summary>Pays for the rank of the camp.</summary>
[InLobby]
public sealed class UIPopupFundBaseCampLevel : UIPopupFund
{
    public override FundCategory Category => FundCategory.BaseCampLevel;
}

/// <summary>Pays for relics that were found.</summary>
[InLobby]
public sealed class UIPopupFundRelicCollection : UIPopupFund
{
    public override FundCategory Category => FundCategory.RelicCollection;
}

/// <summary>Pays for the floors of the tower, and begins anew with each week.</summary>
[InLobby]
public sealed class UIPopupFundRoguelike : UIPopupFund
{
    public required Text remainTime;

    private RunningTime timeLeft;

    public override FundCategory Category => FundCategory.Roguelike;

    protected override void Tick(float deltaTime)
    {
        if (!DataBase.HasLoaded)
            return;
        var week = DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.Roguelike);
        var seconds = week.IsUnset() ? 0 : week.GetRemainSeconds();
        remainTime.Entity.SetActive(seconds >= 1);
        timeLeft.Show(remainTime, seconds);
    }
}
