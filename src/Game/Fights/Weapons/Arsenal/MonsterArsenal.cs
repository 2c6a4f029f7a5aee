using static Game.Fights.Weapons.Arsenal.MonsterPlans;

namespace Game.Fights.Weapons.Arsenal;

/// <summary>
/// The weapons of monsters. A key names the kind of weapon and its monster: "Shoot/skeleton". Most monsters use the kind as it is;
/// the others have a line of their own. The weapons of bosses are in <see cref="BossArsenal"/>.
/// </summary>
public static class MonsterArsenal
{
    private const float ShieldDownSec = 1.4f;   // how long a monster's shield hangs down after its blow, so that the hero can hit the monster
    private const float BowSec = 1.5f;          // how long the butler is open after his second cut

    private static readonly Dictionary<string, WeaponPlan> kinds = new()
    {
        ["Shoot"] = Shoot(),
        ["Burst"] = Burst(3, 0.13f),   // the burst is shorter than the hero's safe time after a hit, so it hurts him only once
        ["Throw"] = Throw(),
        ["Rush"] = Rush(),
        ["Ram"] = Rush(speed: 5, width: 1.1f),
        ["Leap"] = Bound(0.9f),
        ["Tunnel"] = Tunnel(1),
        ["Catch"] = Catch(3, "fx/sock-ball"),
        ["Mend"] = Mend("fx/bandage"),
        ["Bite"] = Strike(1, "fx/hit-star"),
        ["Slash"] = Strike(1.3f),
        ["Stamp"] = Stamp(2),
        ["Explode"] = Explode(),
        ["Summon"] = Summon(101, 101, 101),
        ["Map"] = Map(3),
        ["Breath"] = Breath(),
        ["Fist"] = Fist(),
        ["Quake"] = Quake(6),
    };

    private static readonly Dictionary<string, WeaponPlan> own = new()
    {
        ["Shoot/skeleton"] = Shoot(speed: 2.7f),
        ["Shoot/wasp"] = Shoot(speed: 4, size: 0.8f),
        ["Shoot/ice-spirit"] = Icicles(),
        ["Burst/kettle"] = Steam(10),
        ["Throw/goblin-bomber"] = Bomb(),
        ["Throw/toadstool"] = Throw("fx/poison-1", "Pool/poison/3", blast: "Effect/Poison_Blast"),
        ["Throw/imp"] = Throw("fx/fire-1", "Pool/fire/2"),
        ["Throw/snowman"] = Throw("fx/snowball", knockBack: 5, blast: "Effect/Ice_Blast"),
        ["Rush/slime"] = Hop(3),
        ["Rush/bear-trap"] = Rush(speed: 7, length: 3),
        ["Rush/woolly-wolf"] = Rush(speed: 5, length: 3, hops: 2),
        ["Ram/cart-troll"] = Rush(speed: 6, width: 1.5f, reach: 1.2f),
        ["Quake/golem"] = Shower([2.7f]),
        ["Stamp/yeti"] = Leap(2),
        ["Slash/grave-guard"] = Strike(1.3f, knockBack: 3, openSec: ShieldDownSec),
        ["Slash/tin-guard"] = Strike(1.3f, openSec: ShieldDownSec),
        ["Slash/mantis"] = Strike(1.8f, blows: 2, openSec: BowSec),
        ["Explode/puffball"] = Explode(blast: "Effect/Poison_Blast", "Pool/poison/3/1", share: 0.2f),
        ["Explode/lantern-moth"] = Explode(pool: "Pool/fire/3", share: 0.6f),
    };

    // Monsters of the second world fight like those of the same name in the first, but with things from the breakfast table and a twist of their own.
    private static readonly Dictionary<string, WeaponPlan> feast = new()
    {
        ["Shoot/skeleton"] = Burst(2, 0.6f, speed: 2.7f),
        ["Rush/bone-hound"] = Rush(length: 4, hops: 2, turnSec: 0.6f),
        ["Bite/ghost"] = Stamp(1.3f, "Effect/Syrup_Blast"),
        ["Throw/cat-mummy"] = Throw("fx/cream", blast: "Effect/Cream_Blast", leadSpeed: 8),
        ["Slash/grave-guard"] = Strikes(1.3f, first: "fx/toast", knockBack: 3, openSec: ShieldDownSec),
        ["Summon/coffin"] = Summon(101, 107, 110),
        ["Leap/flea"] = Bound(0.9f, hops: 2),
        ["Catch/sock"] = Catch(6, "fx/cherry-stone"),
        ["Mend/nurse"] = Mend("fx/sugar-cube", count: 3),
        ["Tunnel/riser"] = Tunnel(1.3f),

        ["Burst/goblin"] = Shoot(count: 3),
        ["Bite/rat"] = Strike(1.2f, "fx/hit-star", blows: 6, pauseSec: 0.12f),
        ["Throw/goblin-bomber"] = Bomb("fx/grape-bomb", count: 2),
        ["Bite/bat"] = Crush(0.9f, speed: 2, "Effect/Cream_Blast"),
        ["Explode/powder-keg"] = Explode("Effect/Syrup_Blast", "Pool/syrup/4/1"),
        ["Ram/cart-troll"] = Rush(speed: 6, width: 1.5f, reach: 1.2f, hops: 2, turnSec: 0.8f),

        ["Throw/toadstool"] = Throw("fx/poison-1", "Pool/poison/6/1", blast: "Effect/Poison_Blast"),
        ["Rush/slime"] = Bound(1.1f),
        ["Ram/beetle"] = Rush(speed: 9, width: 1.1f),
        ["Shoot/wasp"] = Burst(3, 0.13f, speed: 4),
        ["Explode/puffball"] = Explode("Effect/Flour_Blast", "Pool/flour/5/1.6", share: 0.2f),
        ["Slash/mantis"] = Strike(2.4f, blows: 2, openSec: BowSec),
        ["Burst/turret"] = Shoot(count: 9, degrees: 40),

        ["Throw/imp"] = Throw("fx/fire-1", "Pool/fire/2", count: 2),
        ["Burst/kettle"] = Steam(20, speed: 9, aimSpeed: 1, safeSec: 0.7f),
        ["Rush/bear-trap"] = Leap(1.3f),
        ["Slash/tin-guard"] = Stamp(1.6f, "Effect/Flour_Blast", openSec: ShieldDownSec),
        ["Explode/lantern-moth"] = Explode(pool: "Pool/fire/6/1", share: 0.6f),
        ["Quake/golem"] = Shower([2.7f], [1.3f]),

        ["Throw/snowman"] = Halves("fx/scoop", knockBack: 5, blast: "Effect/Cream_Blast"),
        ["Shoot/penguin"] = Shoot(speed: 2, size: 2.2f),
        ["Rush/woolly-wolf"] = Rush(speed: 5, length: 2, hops: 3, turnSec: 0.4f),
        ["Shoot/ice-spirit"] = Icicles(2),
        ["Bite/igloo-crab"] = Stamp(1.5f, "Effect/Poison_Blast"),
        ["Stamp/yeti"] = Leap(1.7f, hops: 2),
    };

    /// <param name="name">the part of the key after "MonsterWeapon/"</param>
    public static Entity? BuildWeapon(string name) => FindPlan(name) is { } plan ? WeaponKit.Build("MonsterWeapon/" + name, "", plan) : null;

    /// <param name="name">the part of the key after "MonsterDamage/"</param>
    public static Entity? BuildShot(string name) => FindPlan(name)?.BuildShot("MonsterDamage/" + name);

    // Cuts off the ending that marks the pieces of a split shot, so that the key of the weapon remains, such as Shoot/skeleton.
    private static string UserOf(string name) => name.EndsWith(WeaponPlan.PartKey, StringComparison.Ordinal) ? name[..^WeaponPlan.PartKey.Length] : name;

    private static WeaponPlan? FindPlan(string name)
    {
        var user = UserOf(name);
        return BossArsenal.Find(user) ?? (RunPlace.Current().IsSecondWorld ? feast.GetValueOrDefault(user) : null)
            ?? own.GetValueOrDefault(user) ?? kinds.GetValueOrDefault(user[..user.IndexOf('/')]);
    }
}
