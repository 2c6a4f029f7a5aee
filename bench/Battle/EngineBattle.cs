/*
 * Plays the battle through entities whose components do the work in the engine's hooks. The
 * constructor builds walls, pillars, hero and monsters under one arena entity and then gives it to
 * the persistent scene. In each physics step the hero counts the step, sets his own velocity and
 * launches a further shot until the limit is reached, while monsters steer towards him and look
 * for him. Shots relaunch themselves when they strike or grow too old. The components share the
 * counters, the hero's body and the random state of the enclosing battle; pictures hang on null
 * checks, so the battle plays alike without them.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Physics;

namespace Battle;

/// <summary>The battle as a game on the engine would have it: entities with bodies, colliders and hooks of their own.</summary>
internal sealed class EngineBattle
{
    /// <summary>The words for all healths, so that showing one costs nothing.</summary>
    public static readonly string[] Numbers = [.. Enumerable.Range(0, Rules.FullHealth + 1).Select(number => number.ToString(CultureInfo.InvariantCulture))];

    private readonly Entity arena = new("Arena");
    private readonly int walls = PhysicsLayers.Mask("Wall");
    private readonly Rigidbody hero;
    private readonly bool isShown;
    /// <summary>
    /// shotCount stops at Rules.ShotCount. The other three only grow, so a measurement takes the
    /// difference of two readings.
    /// </summary>
    private int shotCount, monsterHits, wallHits, sightings;
    /// <summary>
    /// One sequence for all shots, so the order in which they are fired decides their directions.
    /// It must not start at 0, which the multiplication in Rules.NextDirection would keep at 0.
    /// </summary>
    private long random = 1;

    /// <param name="runtime">the engine</param>
    /// <param name="isShown">whether to draw everything that a player sees</param>
    public EngineBattle(Runtime runtime, bool isShown)
    {
        this.isShown = isShown;
        if (isShown)
            EnginePictures.AddArena(arena);
        // Shots start in the middle of the hero, and the pair of Damage and Player is not in this
        // list. Nor are two shots a pair.
        runtime.Physics.SetMeetings(
            ("Monster", "Monster"), ("Monster", "Wall"), ("Monster", "Player"), ("Damage", "Monster"), ("Damage", "Wall"));
        foreach (var (center, size) in Rules.Walls)
            Place("Wall", center).Add(new BoxCollider { Size = size });
        foreach (var pillar in Rules.Pillars)
            Place("Wall", pillar).Add(new CircleCollider { Radius = Rules.PillarRadius });
        // The field must be set before the battle runs, because monsters and shots read the hero's
        // position from it. A kinematic body follows its velocity and is not pushed aside by the
        // crowd.
        hero = AddFigure("Player", Rules.HeroStart, BodyKind.Kinematic);
        hero.Entity.Add(new Hero(this));
        for (var i = 0; i < Rules.MonsterCount; i++)
        {
            var body = AddFigure("Monster", Rules.StartOf(i), BodyKind.Dynamic);
            var monster = body.Entity.Add(new Monster(this, body));
            // The starting ages are spread over one second, so that the numbers do not all begin
            // again in the same frame: monster 10 of 40 starts at 0.25.
            if (isShown && i < Rules.NumberCount)
                new Entity("Number", arena).Add(new RisingNumber(monster, i / (float)Rules.NumberCount));
        }
        runtime.Scenes.Persistent.Add(arena);
    }

    /// <summary>
    /// Raised by the hero alone, once in each of his physics steps; shots use it to tell one step
    /// from another.
    /// </summary>
    public int Steps { get; private set; }

    public (int MonsterHits, int WallHits, int Sightings) Work => (monsterHits, wallHits, sightings);

    /// <summary>
    /// The layer's name also names the entity, and the place is relative to the arena.
    /// </summary>
    private Entity Place(string layer, Vector2 place)
    {
        var entity = new Entity(layer, arena) { Layer = PhysicsLayers.Index(layer) };
        entity.Transform.LocalPosition = new Vector3(place, 0);
        return entity;
    }

    /// <summary>
    /// The body's rotation is frozen, so a figure shows its direction by turning the child entity
    /// that AddDisc makes.
    /// </summary>
    private Rigidbody AddFigure(string layer, Vector2 place, BodyKind kind)
    {
        var figure = Place(layer, place);
        figure.Add(new CircleCollider { Radius = Rules.FigureRadius });
        return figure.Add(new Rigidbody { Kind = kind, FreezeRotation = true });
    }

    /// <summary>Walks round the arena, and fires in each step until all shots are in the air.</summary>
    private sealed class Hero(EngineBattle battle) : Component
    {
        private SpriteRenderer? look;

        protected override void OnCreated()
        {
            if (battle.isShown)
                look = EnginePictures.AddDisc(Entity, 0.8f, "#00bfff");
        }

        protected override void OnPhysicsStep()
        {
            // The velocity belongs to the step number before it is raised: step 0 gives (0, 3),
            // straight along y.
            var way = Rules.HeroVelocity(battle.Steps++);
            battle.hero.Velocity = way;
            if (look != null)
                look.Transform.LocalAngle = MathF.Atan2(way.Y, way.X) * (180 / MathF.PI);
            // One shot is added in a step, so the 300th comes in step 300. Frames stores times
            // only from step 301 on, when no more entities are made.
            if (battle.shotCount == Rules.ShotCount)
                return;
            battle.shotCount++;
            var entity = battle.Place("Damage", Vector2.Zero);   // the shot gets the hero's place when it is fired
            // A trigger reports what it touches without pushing it, so a strike does not knock a
            // monster off its way.
            entity.Add(new CircleCollider { Radius = Rules.ShotRadius, IsTrigger = true });
            entity.Add(new Shot(battle, entity.Add(new Rigidbody())));
        }
    }

    internal sealed class Monster(EngineBattle battle, Rigidbody body) : Component
    {
        private static readonly Color calm = Color.Parse("#9370db");
        private static readonly Color hunting = Color.Parse("#ff6347");

        private SpriteRenderer? look;
        private HealthBar? bar;

        public int Health { get; private set; } = Rules.FullHealth;

        public void Hit()
        {
            // Health runs from 100 down to 1 and then back to 100. It never becomes 0, so monsters
            // are never removed and their number stays the same.
            Health = Health > 1 ? Health - 1 : Rules.FullHealth;
            if (bar != null)
                bar.Share = Health / (float)Rules.FullHealth;
        }

        protected override void OnCreated()
        {
            if (!battle.isShown)
                return;
            look = EnginePictures.AddDisc(Entity, 0.8f, "#9370db");
            bar = Entity.Add(new HealthBar());
        }

        protected override void OnPhysicsStep()
        {
            var way = battle.hero.Position - body.Position;
            var distance = way.Length();
            // Dividing by the distance gives the direction a length of 1: with the hero 4 units
            // away along y, (0, 4) * (2 / 4) is (0, 2).
            body.Velocity = way * (Rules.MonsterSpeed / distance);
            // The mask lets only walls and pillars stop the ray, and the ray ends at the hero.
            // Hitting nothing therefore means that he is in sight.
            var sees = !Runtime.Current.Physics.Raycast(body.Position, way, distance, battle.walls, out _);
            // Counted before the check for a picture, so that both modes report the same kind of
            // work.
            if (sees)
                battle.sightings++;
            if (look == null)
                return;
            look.Transform.LocalAngle = MathF.Atan2(way.Y, way.X) * (180 / MathF.PI);
            look.Color = sees ? hunting : calm;
        }
    }

    private sealed class Shot(EngineBattle battle, Rigidbody body) : Component
    {
        private int age;
        /// <summary>
        /// Holds the step of the last strike; -1 equals no step. A shot that touches two things in
        /// one step counts for the first alone, since by the second report it has already been
        /// fired anew.
        /// </summary>
        private int struckIn = -1;   // a shot strikes one thing only
        private SpriteRenderer? look;

        protected override void OnCreated()
        {
            if (battle.isShown)
                look = EnginePictures.AddDisc(Entity, 0.2f, "#ffff00", SortingLayer.Effect);
            // Comes after the disc is made, so that the first flight already turns it.
            Fire();
        }

        protected override void OnPhysicsStep()
        {
            // The age is compared before it is raised, so a shot that strikes nothing is fired
            // again in the 121st step after its launch, about 20 units from where it began.
            if (age++ == Rules.ShotLife)
                Fire();
        }

        protected override void OnTriggerEnter(Collider other)
        {
            if (struckIn == battle.Steps)
                return;
            struckIn = battle.Steps;
            // Shots are paired with monsters and walls only, so whatever has no Monster component
            // counts as a wall.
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

        /// <summary>
        /// Sends the same entity off again from the hero's present place instead of making a new
        /// one, which keeps the number of shots constant.
        /// </summary>
        private void Fire()
        {
            age = 0;
            Transform.Position = new Vector3(battle.hero.Position, 0);
            var way = Rules.NextDirection(ref battle.random);
            body.Velocity = way * Rules.ShotSpeed;
            if (look != null)
                look.Transform.LocalAngle = MathF.Atan2(way.Y, way.X) * (180 / MathF.PI);
        }
    }
}
