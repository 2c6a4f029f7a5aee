namespace ContentBuilder;

/// <summary>Where a row stands.</summary>
internal readonly record struct Place(string File, int Line);
