namespace Engine.Display;

/// <summary>Thrown when the computer has no OpenGL that can draw the game. Most often only the driver of its graphics card is missing.</summary>
public sealed class NoGraphicsException(Exception cause) : Exception($"The graphics card cannot be used: {cause.GetBaseException().Message}", cause);
