namespace Game.Tables.Items;

/// <summary>How rare a thing is; <c>SS</c> is the best.</summary>
public enum ItemGrade
{
    None = 0,
    C = 1,
    B = 2,
    A = 3,
    S = 4,
    SS = 5,
}
