namespace Game.Fights.Weapons;

/// <summary>A place at which summoned monsters appear.</summary>
public sealed class AMapSummonNode : SceneObject
{
    protected override void Init() => this.GetMode<IFightMode>()?.AddMapSummonNode(this);

    protected override void Release()
    {
        this.GetMode<IFightMode>()?.RemoveMapSummonNode(this);
        base.Release();
    }
}
