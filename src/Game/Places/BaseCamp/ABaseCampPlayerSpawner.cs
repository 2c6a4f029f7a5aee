namespace Game.Places.BaseCamp;

public sealed class ABaseCampPlayerSpawner : SceneObject;
