/*
 * Keeps the remaining time and the red dot on the fortune bubble up to date, and opens the wheel's
 * popup on a tap. The base class's Tick calls Check whenever CheckSec has passed, but only once
 * the bubble has a target. A tap tests the unlock anew and shows a toast while the rank is too
 * low.
 */
using Engine.UI;
using Game.UI.Lobby.Camp.Fortune;

namespace Game.UI.Lobby.Camp.Bubbles;

/// <summary>The bubble above the teapot in which the wheel of fortune stands.</summary>
public sealed class UIBubbleFortune : UIBubble
{
    public required Button button;
    public required Entity plateTime;
    public required Text remainTime;
    public required Entity redDot;

    private static DataBase Data => DataBase.Current;

    private static bool IsUnlocked => Data.GetOperationRank().IsUnlocked(OperationRankUnlock.Fortune);

    protected override float CheckSec => 1;

    protected override void Init() => button.Clicked += OpenFortune;

    public static bool CanRunFortune() => CampTasks.CanRunFortune();

    protected override void Check()
    {
        var seconds = Data.GetLobby().GetFortune().GetRemainTime().TotalSeconds;
        // The plate stays hidden before the unlock even if time remains, and a negative time is
        // written as 0.
        plateTime.SetActive(seconds > 0 && IsUnlocked);
        remainTime.Content = NumberFormat.FormatDuration(Math.Max(0, seconds));
        redDot.SetActive(CanRunFortune());
    }

    private void OpenFortune()
    {
        if (!IsUnlocked)
            this.GetUIManager().ShowToast(RowText.GetUnlockLevelText(OperationRankUnlock.Fortune));
        else
            this.GetUIManager().FindPopup<UIPopupFortune>()?.Open();
    }
}
