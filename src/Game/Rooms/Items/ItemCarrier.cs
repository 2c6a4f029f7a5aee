using System.Numerics;
using Engine.Physics;
using Engine.Tweens;
using Game.Fights.Effects;

namespace Game.Rooms.Items;

/// <summary>Base of both kinds of items in a room: a picture that jumps out and lands.</summary>
public abstract class ItemCarrier : SceneObject
{
    protected const float JumpSec = 0.5f;   // how long the item is in the air until it first touches the floor
    private const float JumpHeight = 0.5f;
    private const float RestSec = 0.2f;
    private const int InTheAir = 1;

    public required CircleCollider circleCollider;   // notices the hero; switched on only while the item waits for him

    protected RowItem rowItem;

    private Tween jump;

    protected AItem? Visual { get; private set; }

    public int GetItemId() => rowItem.Id;

    public override void OnAllocate()
    {
        base.OnAllocate();
        circleCollider.Enabled = false;
    }

    public override void OnRestore()
    {
        jump.Kill();
        circleCollider.Enabled = false;
        Visual.Restore();
        Visual = null;
        base.OnRestore();
    }

    protected void Place(int itemId, Vector3 from)
    {
        rowItem = this.GetTableStore().FindItem(itemId);
        circleCollider.Enabled = false;
        Transform.Position = from;
        Visual.Restore();
        Visual = this.Take<AItem>(rowItem.Path);
        if (Visual == null)
            return;
        Visual.Entity.SetParent(Entity);
        Visual.Transform.ResetLocal();
        Visual.SetUp(rowItem.ItemGrade);
    }

    /// <summary>Jumps to a random place near the given one, where nothing stands in the way.</summary>
    protected void Drop(Vector3 to)
    {
        Visual?.PlayDropSound();
        Visual?.SetSortingOrder(InTheAir);
        TryGetRandomNavPosition(ref to, Configs.Current.dropMaxDistance);
        jump.Kill();
        jump = Tween.Sequence()
            .Append(Tween.Jump(Transform, to, JumpHeight, 1, JumpSec))
            .Append(Tween.Jump(Transform, to, JumpHeight / 3, 1, JumpSec * 0.4f))
            .Append(Tween.Jump(Transform, to, JumpHeight / 9, 1, JumpSec * 0.2f))
            .Interval(RestSec).OnCompleted(Land);
    }

    protected void Land()
    {
        Visual?.SetSortingOrder(0);
        OnLanded();
    }

    protected abstract void OnLanded();

    /// <summary>The save's record of an item that lies in the current room; it is cleared when the item is taken.</summary>
    protected static SpawnItemDataWrapper FindRecord(int spawnerId) =>
        spawnerId > 0 ? DataBase.Current.GetDungeon().GetStage().GetItemSpawner().FindSpawnItem(spawnerId) : default;
}
