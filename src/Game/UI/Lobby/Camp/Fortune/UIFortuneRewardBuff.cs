using Engine.UI;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Camp.Fortune;

/// <summary>The buff that the player has won at the wheel of fortune today.</summary>
public sealed class UIFortuneRewardBuff : UIObject
{
    public required UIIcon icon;
    public required Text buffText;

    public void SetUp()
    {
        buffText.SetLocalizedText($"FortuneBuff_{DataBase.Current.GetLobby().GetFortune().GetBuffId()}");
        icon.SetUp(WheelField.Icons[WheelField.FindToday()]);
    }
}
