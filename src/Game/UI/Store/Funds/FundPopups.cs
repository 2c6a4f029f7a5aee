using Engine.UI;

namespace Game.UI.Store.Funds;

/// <summary>The popup with the free and the paid rewards for cleared dungeons.</summary>
[InLobby]
public sealed class UIPopupFundDungeon : UIPopupFund
{
    public override FundCategory Category => FundCategory.Dungeon;
}

/// <summary>The popup with the free and the paid rewards for the level that the player has reached in summoning guns.</summary>
[InLobby]
public sealed class UIPopupFundSummonWeaponLevel : UIPopupFund
{
    public override FundCategory Category => FundCategory.SummonWeaponLevel;
}

/// <summary>The popup with the free and the paid rewards for the rank of the camp.</summary>
[InLobby]
public sealed class UIPopupFundBaseCampLevel : UIPopupFund
{
    public override FundCategory Category => FundCategory.BaseCampLevel;
}

/// <summary>The popup with the free and the paid rewards for the number of relics.</summary>
[InLobby]
public sealed class UIPopupFundRelicCollection : UIPopupFund
{
    public override FundCategory Category => FundCategory.RelicCollection;
}

/// <summary>The popup with the free and the paid rewards for floors of the tower. They start again each week.</summary>
[InLobby]
public sealed class UIPopupFundRoguelike : UIPopupFund
{
    public required Text remainTime;

    public override FundCategory Category => FundCategory.Roguelike;

    protected override void Tick(float deltaTime)
    {
        if (DataBase.HasLoaded)
            FollowSeason(DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.Roguelike), remainTime);
    }
}
