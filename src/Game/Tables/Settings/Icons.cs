using Engine.Drawing;

namespace Game.Tables.Settings;

/// <summary>The icons that tables name.</summary>
public static class Icons
{
    /// <summary>Nothing to wait for: icons are sprites, each found when it is first shown. The title counts it all the same.</summary>
    public static Task Init() => Task.CompletedTask;

    /// <summary>Null for an empty or unknown name.</summary>
    public static Sprite? GetIcon(string? name) => Runtime.Current.Sprites.Find(name);
}
