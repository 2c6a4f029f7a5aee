namespace Engine.Sound.Recipes;

/// <summary>A recipe that cannot be played. The message names the file and the place in it.</summary>
internal sealed class RecipeException(string file, string reason, Exception? cause = null)
    : Exception($"{Path.GetFileName(Path.GetDirectoryName(file))}/{Path.GetFileName(file)}: {reason}", cause)
{
    public string Reason => reason;

    /// <summary>The line in the file, if known; else 1.</summary>
    public int Line { get; init; } = 1;
}
