namespace Engine.Display;

/// <summary>How the window opens.</summary>
public sealed record WindowOptions
{
    public string Title { get; init; } = "";

    /// <summary>A square sprite for the bars and lists of the system; "" leaves it to the system.</summary>
    public string Icon { get; init; } = "";

    /// <summary>In pixels; 0 leaves it to the size of the display.</summary>
    public int Width { get; init; }

    public int Height { get; init; }

    public bool IsFullScreen { get; init; }

    /// <summary>False for tools and tests: nothing is heard.</summary>
    public bool HasSound { get; init; } = true;

    /// <summary>Every frame then covers so much time, however long it took: for measuring.</summary>
    public double? FrameSeconds { get; init; }

    /// <summary>False draws as fast as the machine can, for measuring.</summary>
    public bool WaitsForDisplay { get; init; } = true;
}
