using System.Numerics;
using Engine;
using Engine.Physics;

namespace Battle;

/// <summary>The battle as a game on the engine would have it: entities with bodies, colliders and hooks of their own.</summary>
internal sealed class EngineBattle : IBattle
{
    private readonly Entity arena = new("Arena");
    private readonly int walls = PhysicsLayers.Mask("Wall");
    private readonly Rigidbody hero;
    private int shotCount, monsterHits, wallHits, sightings;
    private long random = 1;

    public EngineBattle(Runtime runtime)
    {
        Runtime = runtime;
        runtime.Physics.SetMeetings(
            ("Monster", "Monster"), ("Monster", "Wall"), ("Monster", "Player"), ("Damage", "Monster"), ("Damage", "Wall"));
        foreach (var (center, size) in Rules.Walls)
            Place("Wall", center).Add(new BoxCollider { Size = size });
        foreach (var pillar in Rules.Pillars)
            Place("Wall", pillar).Add(new CircleCollider { Radius = Rules.PillarRadius });
        hero = AddFigure("Player", Rules.HeroStart, BodyKind.Kinematic);
        hero.Entity.Add(new Hero(this));
        for (var i = 0; i < Rules.MonsterCount; i++)
        {
            var body = AddFigure("Monster", Rules.StartOf(i), BodyKind.Dynamic);
            body.Entity.Add(new Monster(this, body));
        }
        runtime.Scenes.Persistent.Add(arena);
    }

    public Runtime Runtime { get; }

    public Entity Arena => arena;

    public int Steps { get; private set; }

    public (int MonsterHits, int WallHits, int Sightings) Work => (monsterHits, wallHits, sightings);

    public void Step() => Runtime.RunFrame(Rules.StepTime);

    private Entity Place(string layer, Vector2 place)
    {
        var entity = new Entity(layer, arena) { Layer = PhysicsLayers.Index(layer) };
        entity.Transform.LocalPosition = new Vector3(place, 0);
        return entity;
    }

    private Rigidbody AddFigure(string layer, Vector2 place, BodyKind kind)
    {
        var figure = Place(layer, place);
        figure.Add(new CircleCollider { Radius = Rules.FigureRadius });
        return figure.Add(new Rigidbody { Kind = kind, FreezeRotation = true });
    }

    /// <summary>Walks his round and fires until all shots are in the air.</summary>
    private sealed class Hero(EngineBattle battle) : Component
    {
        protected override void OnPhysicsStep()
        {
            battle.hero.Velocity = Rules.HeroVelocity(battle.Steps++);
            if (battle.shotCount == Rules.ShotCount)
                return;
            battle.shotCount++;
            var entity = battle.Place("Damage", battle.hero.Position);
            entity.Add(new CircleCollider { Radius = Rules.ShotRadius, IsTrigger = true });
            entity.Add(new Shot(battle, entity.Add(new Rigidbody())));
        }
    }

    private sealed class Monster(EngineBattle battle, Rigidbody body) : Component
    {
        private int health = Rules.FullHealth;

        public void Hit() => health = health > 1 ? health - 1 : Rules.FullHealth;

        protected override void OnPhysicsStep()
        {
            var way = battle.hero.Position - body.Position;
            var distance = way.Length();
            body.Velocity = way * (Rules.MonsterSpeed / distance);
            if (!Runtime.Current.Physics.Raycast(body.Position, way, distance, battle.walls, out _))
                battle.sightings++;
        }
    }

    private sealed class Shot(EngineBattle battle, Rigidbody body) : Component
    {
        private int age;
        private int struckIn = -1;   // a shot strikes one thing only

        protected override void OnCreated() => Fire();

        protected override void OnPhysicsStep()
        {
            if (age++ == Rules.ShotLife)
                Fire();
        }

        protected override void OnTriggerEnter(Collider other)
        {
            if (struckIn == battle.Steps)
                return;
            struckIn = battle.Steps;
            if (other.Entity.Get<Monster>() is { } monster)
            {
                monster.Hit();
                battle.monsterHits++;
            }
            else
            {
                battle.wallHits++;
            }
            Fire();
        }

        private void Fire()
        {
            age = 0;
            Transform.Position = new Vector3(battle.hero.Position, 0);
            body.Velocity = Rules.NextDirection(ref battle.random) * Rules.ShotSpeed;
        }
    }
}
