using Game.Play;
using Game.UI.Common;

namespace Game.UI.Lobby.Probes;

/// <summary>What players can do about heroes who are away on a probe.</summary>
internal static class ProbeReturn
{
    private static DataBase Data => DataBase.Current;

    /// <summary>Gives the player what they have found, and waits until he has seen it. False before they are back.</summary>
    public static async Task<bool> Collect(UIObject view, int probeId, CancellationToken token)
    {
        if (view.GetUIManager().FindObject<UIProbeReward>() is not { } reward || !Data.GetWorldMap().GetProbe(probeId).TryFinish())
            return false;
        reward.SetUp(view.GetPlayMode()?.GiveDrops(Data.Tables.FindProbe(probeId).DropId, "Probe") ?? []);
        await Wait.Until(() => !reward.Entity.ActiveInHierarchy, token);
        return true;
    }

    /// <summary>Asks whether they shall come home with empty hands.</summary>
    public static void AskToCancel(UIObject view, int probeId) =>
        view.GetUIManager().FindPopup<UIPopupMessageBox>()?.ShowConfirmCancel("ProbeCancel", () =>
        {
            if (Data.GetWorldMap().GetProbe(probeId) is var probe && probe.IsInProgress())
                probe.Reset();   // who has come back meanwhile keeps the loot
        }, null).SuggestCancel();
}
