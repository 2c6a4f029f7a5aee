namespace Game.Places.BaseCamp;

/// <summary>A place where a hero can stand.</summary>
public sealed class ABaseCampPlayerSpawner : SceneObject;
