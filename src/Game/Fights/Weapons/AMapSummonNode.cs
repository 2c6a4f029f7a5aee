using Game.Play;

namespace Game.Fights.Weapons;

/// <summary>A place at which summoned monsters appear.</summary>
public sealed class AMapSummonNode : SceneObject
{
    protected override void Init()
    {
        base.Init();
        this.GetMode<DungeonMode>()?.AddMapSummonNode(this);
    }

    protected override void Release()
    {
        this.GetMode<DungeonMode>()?.RemoveMapSummonNode(this);
        base.Release();
    }
}
