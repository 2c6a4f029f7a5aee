using Game.Play;
using Game.UI.Common;
using Game.UI.Lobby.Quick;
using Game.UI.Store.Vip;

namespace Game.UI.Lobby.Entry;

/// <summary>
/// A quick run: the game plays through the highest dungeon that the player has cleared, for action points. Only players with a certain pass can use it.
/// </summary>
internal static class QuickRun
{
    private static DataBase Data => DataBase.Current;

    /// <summary>Whether the player has unlocked quick runs by raising the camp's rank.</summary>
    public static bool IsKnown => Data.GetOperationRank().IsUnlocked(OperationRankUnlock.QuickDungeon);

    /// <summary>Asks the player before a quick run starts, or tells why it cannot start.</summary>
    public static void Offer(UIObject view, int heroId, int cost, Action started)
    {
        var top = Data.GetRecord().GetRecord(RecordType.TopDungeon, 0);
        var condition = Data.Tables.FindQuickDungeon(top).Condition;
        var views = view.GetUIManager();
        if (condition > top)
            MustClear.Tell(view, condition);
        else if (!Points.HasActionPoint(cost))
            TooPoor.Tell(view);
        else if (!Data.GetStore().GetStoreVIP().HasQuickDungeon())
            views.FindPopup<UIPopupVIP>()?.OpenVipProduct(ProductIds.QuickRunPass);
        else
            views.FindPopup<UIPopupMessageBox>()?.ShowConfirmCancel("QuickDungeonConfirm", () => Start(view, heroId, cost, started), null).WithPrice();
    }

    private static ActionPointDataWrapper Points => Data.GetLobby().GetActionPointData();

    private static void Start(UIObject view, int heroId, int cost, Action started)
    {
        if (!Points.HasActionPoint(cost) || view.GetUIManager().FindObject<UIQuickDungeon>() is not { } show)
            return;
        Points.UseActionPoint(cost);
        show.Open();
        show.SetUp(heroId);
        Data.GetRecord().AddRecord(RecordType.QuickDungeon, 1);
        started();
    }
}
