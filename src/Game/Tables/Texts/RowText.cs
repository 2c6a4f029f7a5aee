namespace Game.Tables.Texts;

/// <summary>A text of the game in one language.</summary>
public readonly record struct RowText(
    string Key,
    Language Language,
    string Text) : ITableRow // may hold places such as "{Value}"
{
    public bool IsValid() => !string.IsNullOrEmpty(Key);
}
