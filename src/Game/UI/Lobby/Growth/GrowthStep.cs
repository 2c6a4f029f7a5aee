using Game.UI.Lobby.Missions;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Growth;

/// <summary>
/// The ways to make the hero stronger, in the order in which the player should use them: things that the player already has
/// come before those that have to be earned.
/// </summary>
internal enum GrowthStep
{
    None,
    Train,
    RaiseCamp,
    Gear,
    Summon,
    Shop,
    Relics,
    Quests,
    Book,
    MineCart,
    Gems,
    SideRuns,
    Tower,
    Stars,
    Tomorrow,
}

internal static class GrowthSteps
{
    private static DataBase Data => DataBase.Current;

    /// <summary>The first way of getting stronger that the player can use right now.</summary>
    public static GrowthStep FindNext() => Enum.GetValues<GrowthStep>().FirstOrDefault(IsDue);

    private static bool IsDue(GrowthStep step) => step switch
    {
        GrowthStep.Train => CampTasks.CanTrainAny(),
        GrowthStep.RaiseCamp => CampTasks.CanRankUp(),
        GrowthStep.Gear => IsOpen(OperationRankUnlock.Equip) && UIRedDot.Equip(),
        GrowthStep.Summon => IsOpen(OperationRankUnlock.Summon) && Data.GetLobby().GetSummon(SummonIds.Guns).CanPay(),
        GrowthStep.Shop => UIRedDot.Store(),
        GrowthStep.Relics => CampTasks.CanLevelUpRelic() || CampTasks.CanSummonRelic(),
        GrowthStep.Quests => IsOpen(OperationRankUnlock.Quest) && WaitingRewards.HasAny(),
        GrowthStep.Book => IsOpen(OperationRankUnlock.BeginnerQuest) && WaitingRewards.HasBeginnerQuest(),
        GrowthStep.MineCart => IsOpen(OperationRankUnlock.IdleDungeon) && Data.GetLobby().GetIdleDungeon().IsFull(),
        GrowthStep.Gems => IsOpen(OperationRankUnlock.Summon) && CanBuySummon(Data.GetLobby().GetSummon(SummonIds.Guns).GetLevel()),
        GrowthStep.SideRuns => IsOpen(OperationRankUnlock.SubDungeon) && SideRuns.CountTickets(service: null).Held > 0,
        GrowthStep.Tower => IsOpen(OperationRankUnlock.Roguelike) && UIRedDot.Roguelike(),
        GrowthStep.Stars => Data.GetWorldMap().FindEasierStar() > 0,
        GrowthStep.Tomorrow => IsOpen(OperationRankUnlock.DailyAttendance),
        _ => false,
    };

    private static bool CanBuySummon(in RowSummonLevel price) => StoreCashItemQueries.CanPayInGems(Data.Tables, price.CostItemId, price.Cost);

    private static bool IsOpen(OperationRankUnlock content) => Data.GetOperationRank().IsUnlocked(content);
}
