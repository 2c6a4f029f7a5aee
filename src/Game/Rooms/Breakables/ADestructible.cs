using System.Numerics;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Effects;
using Game.Play;
using Game.Sound;

namespace Game.Rooms.Breakables;

/// <summary>Furniture that shows damage and breaks into pieces and loot. The hero can push it.</summary>
public class ADestructible : RigidActor2D, IHittable
{
    private const float Broken = 1;
    private const float DamagedAt = 0.7f;
    private const float DeadlyAt = 0.3f;

    public int id;           // unique within its room
    public int dropId = 1;
    public float hp = 1;
    public Vector3 to;   // where the pieces land, relative to the furniture
    public string hitEffectPath = "Effect/Concrete_Hit";
    public required Entity idle;
    public required Entity damaged;
    public required Entity deadly;
    public required Collider collider2D;
    public required Entity fragmentRoot;
    public AAfxSound? breakSound;

    private List<IFragment> fragments = [];
    private float hpMax;

    protected bool IsAlive { get; private set; }

    protected override void Init()
    {
        base.Init();
        fragments = fragmentRoot.GetAllInChildren<IFragment>(includeInactive: true);
        fragmentRoot.SetActive(false);
        (IsAlive, hpMax) = (true, hp);
        ShowStage(idle);
    }

    protected override void OnStart()
    {
        if (!IsAlive)
            return;
        fragmentRoot.SetActive(true);   // the pieces are prepared when they are first switched on, which must not happen during a fight
        fragmentRoot.SetActive(false);
    }

    public void Hit(HitInfo hitInfo)
    {
        AEffect.Show(this, hitEffectPath, hitInfo.HitPoint);
        hp = MathF.Max(Broken, hp - hitInfo.Damage);
        UpdateState();
    }

    public float GetHp() => hp;

    public virtual float GetHpMax() => hpMax;

    public float GetEvadeChance() => 0;

    public int GetDamageReduction() => 0;

    public HitterType GetHitterType() => HitterType.Object;

    public bool IsHittable() => true;

    public void UpdateState()
    {
        if (!IsAlive)
            return;
        if (hp > Broken)
        {
            var ratio = hp / hpMax;
            ShowStage(ratio > DamagedAt ? idle : ratio > DeadlyAt ? damaged : deadly);
            return;
        }
        Break();
        if (dropId < 1 || this.GetMode<DungeonMode>() is not { } mode)
            return;
        if (DataBase.Current.GetDungeon().GetStage().GetItemSpawner().TryEmpty(id))
            mode.DropItems(dropId, Transform.Position, Transform.Position);
        dropId = 0;
    }

    protected virtual void Break()
    {
        IsAlive = false;
        breakSound?.PlaySound(true);
        collider2D.Enabled = false;
        ShowStage(null);
        fragmentRoot.SetActive(true);
        foreach (var fragment in fragments)
            fragment.Burst(to);
    }

    protected override void OnCollisionEnter(in Contact contact)
    {
        if (contact.Other.Entity.Layer == CollisionLayers.Player || contact.Other.Entity.Layer == CollisionLayers.Monster)
            UpdateState();
    }

    protected override void OnCollisionStay(in Contact contact)
    {
        // A walking hero pushes the furniture, but during a dash it stands firm.
        if (contact.Other.Entity.Get<APlayer>() is { } hero && GetBody() is { } body)
            body.Kind = hero.IsMoving() ? BodyKind.Static : BodyKind.Dynamic;
    }

    private void ShowStage(Entity? shown)
    {
        idle.SetActive(shown == idle);
        damaged.SetActive(shown == damaged);
        deadly.SetActive(shown == deadly);
    }
}
