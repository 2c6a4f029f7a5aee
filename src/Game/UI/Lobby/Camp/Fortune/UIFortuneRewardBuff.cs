using Engine.UI;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Camp.Fortune;

/// <summary>Today's buff from the wheel of fortune.</summary>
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
