using Engine.Drawing;

namespace Game.Tables.Settings;

/// <summary>The colours that items of each grade have while they lie in a room.</summary>
public sealed class Materials : SettingsAsset<Materials>
{
    public Grade gradeNone = new();
    public Grade gradeC = new();
    public Grade gradeB = new();
    public Grade gradeA = new();
    public Grade gradeS = new();
    public Grade gradeSS = new();

    /// <summary>The colours of a grade. Null if its items keep their own colours.</summary>
    public Grade? FindGrade(ItemGrade grade) => grade switch
    {
        ItemGrade.C => gradeC,
        ItemGrade.B => gradeB,
        ItemGrade.A => gradeA,
        ItemGrade.S => gradeS,
        ItemGrade.SS => gradeSS,
        _ => null,
    };

    public sealed class Grade
    {
        public Color color = Color.White;
        public Material material = Material.Plain;
    }
}
