namespace Engine.Display;

public sealed record WindowOptions
{
    public string Title { get; init; } = "";

    /// <summary>A square sprite for the taskbar and lists of windows; empty for the system's own icon.</summary>
    public string Icon { get; init; } = "";

    /// <summary>The width in pixels; 0 chooses the size that the player has given the window, or at first one that fits the display.</summary>
    public int Width { get; init; }

    public int Height { get; init; }

    /// <summary>False for tools and tests that need no sound.</summary>
    public bool HasSound { get; init; } = true;

    /// <summary>Makes every frame cover this time however long it really took, for measuring.</summary>
    public double? FrameSeconds { get; init; }

    /// <summary>False draws as fast as the machine can, for measuring.</summary>
    public bool WaitsForDisplay { get; init; } = true;
}
