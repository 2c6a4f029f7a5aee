namespace Game.Places.BaseCamp;

/// <summary>A place in the camp where one of the player's heroes can stand.</summary>
public sealed class ABaseCampPlayerSpawner : SceneObject;
