namespace Game.Places.BaseCamp;

/// <summary>A part of the camp that exists only at certain ranks, which are in its name.</summary>
public sealed class ABaseCampLayer : SceneObject
{
    public void SetUp(int level) =>
        Entity.SetActive(BaseCampLayerQueries.GetLayers(DataBase.Current.Tables, level).Any(row => row.Layer == Entity.Name));
}
