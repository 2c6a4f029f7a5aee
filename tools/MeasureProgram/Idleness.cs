using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;
using Game.Fights.Weapons.Aims;
using Game.Fights.Weapons.Damage;
using Game.Rooms.Giant;

namespace MeasureProgram;

/// <summary>
/// Measures how long a boss gives the player nothing to do: while it neither walks nor threatens nor recovers from an attack, and has no helpers that fight.
/// </summary>
internal sealed class Idleness(Runtime runtime)
{
    private const int HeroSide = 1;
    private const float LeastSpeed = 0.15f;   // a boss that walks fewer units a second counts as standing

    private Vector2 place;
    private double since;

    /// <summary>The longest idle time so far, in seconds.</summary>
    public double Longest { get; private set; }

    public void Watch(double frameSeconds)
    {
        var now = runtime.Clock.GameTime;
        var foes = runtime.Scenes.FindAll<ACharacter>().FindAll(one => one.GetSide() != HeroSide && one.GetHp() > 0);
        var boss = foes.Find(one => one is ABoss5 { State: > ABoss5.GiantState.Spawn } || (one is AMonster monster && monster.IsBoss() && monster.IsFighting()));
        var before = place;
        place = boss?.Transform.Position.Flat() ?? Vector2.Zero;
        if (boss == null || foes.Count > 1 || Vector2.Distance(place, before) > LeastSpeed * frameSeconds || IsRecovering(boss) || IsThreatening())
            since = now;
        Longest = Math.Max(Longest, now - since);
    }

    // While a boss recovers, stars circle around its head.
    private static bool IsRecovering(ACharacter boss) => boss.Entity.FindChild("Stars") is { ActiveSelf: true };

    private bool IsThreatening() => runtime.Scenes.FindAll<SceneObject>().Exists(thing =>
        thing.Entity.ActiveInHierarchy && (thing is AAim || (thing is ADamage and not AAreaDamage && ((ADamage)thing).GetSide() != HeroSide)));
}
