using System.Numerics;

namespace Game.Fights.Weapons;

/// <summary>A place that weapons of the room itself can strike.</summary>
public sealed class AMapDamageNode : SceneObject
{
    public Transform? fireNode;   // where the strike comes from, if not from here

    protected override void Init() => this.GetMode<IFightMode>()?.AddMapDamageNode(this);

    protected override void Release()
    {
        this.GetMode<IFightMode>()?.RemoveMapDamageNode(this);
        base.Release();
    }

    public Vector3 GetFirePosition() => fireNode is { IsDestroyed: false } ? fireNode.Position : Transform.Position;
}
