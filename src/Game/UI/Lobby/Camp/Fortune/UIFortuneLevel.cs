/*
 * Turns the stored experience into a level, a progress text and a bar whenever SetUp is called.
 */
using System.Globalization;
using Engine.UI;

namespace Game.UI.Lobby.Camp.Fortune;

/// <summary>The level of the wheel of fortune, and the progress to the next one.</summary>
public sealed class UIFortuneLevel : UIObject
{
    public required Bar slider;
    public required Text levelText;
    public required Text expText;

    private static DataBase Data => DataBase.Current;

    public void SetUp()
    {
        FortuneLevelQueries.GetLevelByExp(Data.Tables, Data.GetLobby().GetFortune().GetExp(), out var level, out var exp, out var expOfLevel);
        levelText.Content = NumberFormat.FormatLevel(level);
        // An expOfLevel below 1 marks the last level and must not reach the division. Otherwise 30
        // of 120 fills the bar to 0.25.
        var isTop = expOfLevel < 1;
        expText.Content = isTop ? RowText.GetText("Level_Last") : string.Create(CultureInfo.InvariantCulture, $"{exp}/{expOfLevel}");
        slider.FillAmount = isTop ? 1 : (float)exp / expOfLevel;
    }
}
