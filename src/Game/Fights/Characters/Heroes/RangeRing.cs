using Engine.Drawing;
using Engine.Physics;

namespace Game.Fights.Characters.Heroes;

/// <summary>
/// Shows how far the hero's guns reach. The ring lights up when the hero stands still in a fight and no target is in reach: the
/// player has to step closer.
/// </summary>
internal sealed class RangeRing : Component
{
    private const float PatienceSec = 0.6f;
    private const float Sight = 20;   // how far away a target may be that the player could step closer to: as far as a room is wide
    private const float ChangeSec = 0.25f;
    private const float BeatsPerSec = 1.5f;
    private const float Width = 0.04f;
    private const float LitWidth = 0.09f;
    private static readonly Color calm = Color.Parse("#ffffff58");
    private static readonly Color lit = Color.Parse("#ffcf3f");

    private readonly List<Collider> near = [];
    private RingRenderer ring = null!;
    private APlayer? hero;
    private float waitingSec;
    private float light;   // the brightness of the ring, from 0 to 1

    /// <summary>Whether the ring is lit up and so asks the player to step closer to a target.</summary>
    public bool IsCalling => light >= 1;

    protected override void OnCreated() =>
        ring = Entity.Add(new RingRenderer { Layer = SortingLayer.OnGround, Radius = 1, Dashes = 72, Color = calm, Width = Width });

    protected override void OnFrame(float frameTime)
    {
        hero ??= Entity.GetInParents<APlayer>();
        var isWaiting = hero is { UseMaxMoveSpeed: false, NoDamage: false } && hero.MoveInput == default && !hero.HasTarget() && !hero.IsDead();
        waitingSec = isWaiting ? waitingSec + frameTime : 0;
        if (waitingSec < PatienceSec && light == 0)
            return;
        light = Math.Clamp(light + ((waitingSec >= PatienceSec && IsSomebodyThere() ? 1 : -1) * frameTime / ChangeSec), 0, 1);
        var beat = light * (0.7f + (0.3f * MathF.Sin((float)Runtime.Current.Clock.GameTime * BeatsPerSec * MathF.Tau)));
        ring.Color = Color.Lerp(calm, lit, beat);
        ring.Width = Width + (beat * (LitWidth - Width));
    }

    // Whether there is a target to step closer to. Between two waves, or while a boss is below the ground, there is none.
    private bool IsSomebodyThere()
    {
        Runtime.Current.Physics.OverlapCircle(Transform.Position.Flat(), Sight, CollisionLayers.MonsterMask, near);
        var isThere = near.Exists(static collider => collider.Entity.Get<ITargetable>()?.IsTargetable() == true);
        near.Clear();
        return isThere;
    }
}
