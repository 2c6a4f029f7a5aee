namespace ContentBuilder;

/// <summary>The file and line of a row.</summary>
internal readonly record struct Place(string File, int Line);
