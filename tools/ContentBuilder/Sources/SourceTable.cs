namespace ContentBuilder.Sources;

/// <summary>The rows of one table file as JSON for the game, with the place where each was written.</summary>
internal sealed record SourceTable(string Key, byte[] Json, IReadOnlyList<Place> Places);
