namespace Engine.Storage;

/// <summary>A shared file could not be read or written just now. Nothing was changed.</summary>
public sealed class StoreBusyException(Exception inner) : Exception(inner.Message, inner);
