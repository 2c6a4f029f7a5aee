namespace Game.Rooms;

/// <summary>Where the hero stands who comes in without a door.</summary>
public sealed class AStartPosition : SceneObject;
