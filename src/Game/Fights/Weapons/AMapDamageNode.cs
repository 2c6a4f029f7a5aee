using System.Numerics;

namespace Game.Fights.Weapons;

/// <summary>A place in a room where falling rocks and the like can strike.</summary>
public sealed class AMapDamageNode : SceneObject
{
    public Transform? fireNode;   // the point from which the strike comes; null if it comes from this place itself

    protected override void Init() => this.GetMode<IFightMode>()?.AddMapDamageNode(this);

    protected override void Release()
    {
        this.GetMode<IFightMode>()?.RemoveMapDamageNode(this);
        base.Release();
    }

    public Vector3 GetFirePosition() => fireNode is { IsDestroyed: false } ? fireNode.Position : Transform.Position;
}
