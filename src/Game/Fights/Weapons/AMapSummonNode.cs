namespace Game.Fights.Weapons;

public sealed class AMapSummonNode : SceneObject
{
    protected override void Init() => this.GetMode<IFightMode>()?.AddMapSummonNode(this);

    protected override void Release()
    {
        this.GetMode<IFightMode>()?.RemoveMapSummonNode(this);
        base.Release();
    }
}
