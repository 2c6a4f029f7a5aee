namespace Game.Places.BaseCamp;

/// <summary>A piece of the camp that only some of its ranks have; its name says which.</summary>
public sealed class ABaseCampLayer : SceneObject
{
    public void SetUp(int level) =>
        Entity.SetActive(BaseCampLayerQueries.GetLayers(DataBase.Current.Tables, level).Any(row => row.Layer == Entity.Name));
}
