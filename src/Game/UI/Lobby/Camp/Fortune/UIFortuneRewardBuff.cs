using Engine.UI;
using Game.Stats;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Camp.Fortune;

/// <summary>The buff that the player has won at the wheel of fortune today.</summary>
public sealed class UIFortuneRewardBuff : UIObject
{
    public required UIIcon icon;
    public required Text buffText;

    public void SetUp()
    {
        var data = DataBase.Current;
        buffText.Content = BonusText.Describe(data.Tables.FindFortuneBuff(data.GetLobby().GetFortune().GetBuffId()));
        icon.SetUp(WheelField.Icons[WheelField.FindToday()]);
    }
}
