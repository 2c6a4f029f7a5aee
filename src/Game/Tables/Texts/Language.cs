namespace Game.Tables.Texts;

/// <summary>The languages of the game, in the order of the text table's columns. <c>US</c> replaces missing ones.</summary>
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
