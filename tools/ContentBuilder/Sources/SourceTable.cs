namespace ContentBuilder.Sources;

/// <summary>The rows of one table file: as JSON, the way the game reads them, and where each was written.</summary>
internal sealed record SourceTable(string Key, byte[] Json, IReadOnlyList<Place> Places);
