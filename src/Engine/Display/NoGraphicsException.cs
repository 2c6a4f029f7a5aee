namespace Engine.Display;

/// <summary>The computer has no OpenGL with which the game could be drawn. Most often only the driver of its graphics card is missing.</summary>
public sealed class NoGraphicsException(Exception cause) : Exception($"The graphics card cannot be used: {cause.GetBaseException().Message}", cause);
