using Engine.Drawing;

namespace Game.Tables.Settings;

public static class Icons
{
    /// <summary>Does nothing, because each icon is loaded when it is first shown. It exists because the title screen counts it as a loading step.</summary>
    public static Task Init() => Task.CompletedTask;

    /// <summary>Finds an icon by its name in the tables. Null if there is none.</summary>
    public static Sprite? GetIcon(string? name) => Runtime.Current.Sprites.Find(name);
}
