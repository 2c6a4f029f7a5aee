using Game.Play;
using Game.UI.Common;

namespace Game.UI.Lobby.Probes;

/// <summary>What the player can do with a probe (an expedition of heroes) that is under way or has come back.</summary>
internal static class ProbeReturn
{
    private static DataBase Data => DataBase.Current;

    /// <summary>Gives the player the rewards of an expedition, and waits until the player has seen them. Returns false if the heroes are not back yet.</summary>
    public static async Task<bool> Collect(UIObject view, int probeId, CancellationToken token)
    {
        if (view.GetUIManager().FindObject<UIProbeReward>() is not { } reward || !Data.GetWorldMap().GetProbe(probeId).TryFinish())
            return false;
        reward.SetUp(view.GetPlayMode()?.GiveDrops(Data.Tables.FindProbe(probeId).DropId, "Probe") ?? []);
        await Wait.Until(() => !reward.Entity.ActiveInHierarchy, token);
        return true;
    }

    /// <summary>Asks whether the player wants to call the heroes back early, without any reward.</summary>
    public static void AskToCancel(UIObject view, int probeId) =>
        view.GetUIManager().FindPopup<UIPopupMessageBox>()?.ShowConfirmCancel("ProbeCancel", () =>
        {
            if (Data.GetWorldMap().GetProbe(probeId) is var probe && probe.IsInProgress())
                probe.Reset();   // not done if the heroes came back while the question was open, as their reward would be lost
        }, null).SuggestCancel();
}
