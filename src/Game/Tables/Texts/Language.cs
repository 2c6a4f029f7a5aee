namespace Game.Tables.Texts;

/// <summary>The languages of the game, in the order of the text table's columns. Where a translation is missing, the text of <c>US</c> is shown.</summary>
public enum Language
{
    US = 0,
    KR = 1,
    JP = 2,
    CN = 3,
    TW = 4,
    DE = 5,
    FR = 6,
    ES = 7,
    PT = 8,
    RU = 9,
}
