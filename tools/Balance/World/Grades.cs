using static Game.Tables.Items.ItemGrade;

namespace Balance.World;

internal static class Grades
{
    public static readonly ItemGrade[] All = [C, B, A, S, SS];

    /// <summary>The grades that are trained separately. Guns of grade C and B are trained together with A.</summary>
    public static readonly ItemGrade[] Bands = [A, S, SS];

    public static T Pick<T>(this ItemGrade grade, T c, T b, T a, T s, T ss) => grade switch
    {
        C => c,
        B => b,
        A => a,
        S => s,
        SS => ss,
        _ => throw new ArgumentOutOfRangeException(nameof(grade), grade, null),
    };
}
