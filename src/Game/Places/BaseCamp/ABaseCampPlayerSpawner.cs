namespace Game.Places.BaseCamp;

/// <summary>A place where a hero may stand.</summary>
public sealed class ABaseCampPlayerSpawner : SceneObject;
