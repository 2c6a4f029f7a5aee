namespace Game.Tables.Texts;

/// <summary>The languages of the game, in the order in which the list of texts has them. <c>US</c> is the one to fall back on.</summary>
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
