namespace Game.Rooms;

/// <summary>Where the hero appears when he does not come through a door.</summary>
public sealed class AStartPosition : SceneObject;
