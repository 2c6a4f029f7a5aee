using System.Numerics;
using Engine.Physics;
using Game.Fights;
using Game.Fights.Characters;
using Game.Fights.Effects;

namespace Game.Rooms.Items;

/// <summary>An item that the hero collects by itself, such as gold. Loot flies to the hero; items placed by the map wait until he touches them.</summary>
public sealed class AAcquireItem : ItemCarrier
{
    private const float MinSpeed = 8;
    private const float SpeedMultiplier = 5;
    private const float FlySec = 0.2f;
    private const float ShrinksWithin = 2;
    private const float SmallestScale = 0.15f;

    private readonly Cooldown flyTimer = new();
    private Vector3 flyFrom;
    private SpawnItemDataWrapper record;   // the save's record of this item; kept, since the hero may be in another room when the item reaches him

    public event Action<AAcquireItem>? OnAcquire;

    public int Amount { get; set; }

    /// <summary>The id of the item's place on the map; 0 for loot.</summary>
    public int SpawnerId { get; set; }

    public override void OnRestore()
    {
        flyTimer.Stop();
        OnAcquire = null;
        base.OnRestore();
    }

    public AAcquireItem SetUp(int itemId, int amount, Vector3 from, Vector3 to)
    {
        Place(itemId, from);
        Drop(to);
        if (rowItem.LobbyItem)
            ShowFind().Forget();
        return this;
    }

    public bool IsDrop() => SpawnerId == 0;

    /// <summary>Flies to the hero, faster from farther away. The item shrinks near the hero, so that many coins do not hide him.</summary>
    public async Task Drain()
    {
        while (this.GetPlayer() is { } hero)
        {
            var way = hero.GetCenterPosition() - Transform.Position;
            var distance = way.Length();
            var step = MathF.Max(MinSpeed, distance * SpeedMultiplier) * Runtime.Current.Clock.FrameTime;
            if (step >= distance)
                break;   // has reached the hero, even if he runs: the item would otherwise stay behind him until he stops
            Transform.Position += way / distance * step;
            Visual?.Transform.LocalScale = new Vector3(Math.Clamp(distance / ShrinksWithin, SmallestScale, 1));
            await Wait.NextFrame(GetCancellationToken());
        }
        Acquire(this.GetPlayer()?.GetCenterPosition() ?? Transform.Position);
    }

    // Shows an item that the hero will take home, with a light in the colour of its grade.
    private async Task ShowFind()
    {
        await Wait.Seconds(JumpSec, GetCancellationToken());
        AEffect.ShowGrade(this, rowItem.ItemGrade, Transform.Position);
    }

    protected override void OnLanded()
    {
        if (IsDrop())
            Drain().Forget();
        else
            circleCollider.Enabled = true;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        circleCollider.Enabled = false;
        (flyFrom, record) = (Transform.Position, FindRecord(SpawnerId));
        flyTimer.Start(FlySec, EndFlight, (elapsed, duration) =>
        {
            if (this.GetPlayer() is { } hero)
                Transform.Position = Vector3.Lerp(flyFrom, hero.GetCenterPosition(), elapsed / duration).OnFloor();
        });
    }

    private void EndFlight()
    {
        record.ClearItem();
        Acquire(Transform.Position);
    }

    private void Acquire(Vector3 place)
    {
        Visual?.PlayPickupSound();
        Visual?.PlayPickupEffect(place);
        OnAcquire?.Invoke(this);
    }
}
