using static Game.Fights.Weapons.Arsenal.MonsterPlans;

namespace Game.Fights.Weapons.Arsenal;

/// <summary>
/// What monsters fight with. Keys name the way to fight and who does it: "Shoot/skeleton". Most do it as the table of kinds
/// says; the others have a line of their own.
/// </summary>
public static class MonsterArsenal
{
    private static readonly Dictionary<string, WeaponPlan> kinds = new()
    {
        ["Shoot"] = Shoot(),
        ["Burst"] = Burst(3, 0.15f),
        ["Throw"] = Throw(),
        ["Rush"] = Rush(),
        ["Ram"] = Rush(speed: 5, toWall: true),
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
        ["Shoot/wax-king"] = Fan(5, degrees: 70),
        ["Burst/kettle"] = Steam(10),
        ["Burst/honey-queen"] = Bees(3),
        ["Burst/melting-pot"] = Cross(10),
        ["Throw/goblin-bomber"] = Bomb(),
        ["Throw/mole-baron"] = Bomb(count: 3),
        ["Throw/toadstool"] = Throw("fx/poison-1", "Pool/poison/3", blast: "Effect/Poison_Blast"),
        ["Throw/imp"] = Throw("fx/fire-1", "Pool/fire/2"),
        ["Throw/snowman"] = Throw("fx/snowball", knockBack: 5, blast: "Effect/Ice_Blast"),
        ["Throw/wax-king"] = Throw("fx/fire-1", "Pool/fire/3"),
        ["Throw/honey-queen"] = Throw("fx/poison-1", "Pool/poison/3", count: 2, blast: "Effect/Poison_Blast"),
        ["Throw/melting-pot"] = Throw("fx/fire-1", "Pool/fire/2", count: 3),
        ["Rush/slime"] = Hop(3),
        ["Rush/bear-trap"] = Rush(speed: 7, length: 3),
        ["Rush/woolly-wolf"] = Rush(speed: 5, length: 3, hops: 2),
        ["Ram/cart-troll"] = Rush(speed: 6, toWall: true, reach: 1.2f),
        ["Ram/mole-baron"] = Rush(speed: 6, toWall: true, reach: 1.6f),
        ["Stamp/golem"] = Stamp(2, "Effect/Rock_Blast"),
        ["Stamp/yeti"] = Leap(2),
        ["Stamp/melting-pot"] = Crush(2.5f, "Effect/Fire_Blast"),
        ["Slash/grave-guard"] = Strike(1.3f, knockBack: 3),
        ["Slash/mantis"] = Strike(1.8f, blows: 2),
        ["Explode/puffball"] = Explode(blast: "Effect/Poison_Blast", "Pool/poison/3/1", share: 0.2f),
        ["Explode/lantern-moth"] = Explode(pool: "Pool/fire/3", share: 0.6f),
        ["Summon/honey-queen"] = Summon(304, 304),
    };

    // Relatives in the second world fight as their namesakes do, with what lies on the table.
    private static readonly Dictionary<string, WeaponPlan> feast = new()
    {
        ["Shoot/wax-king"] = Fan(5, degrees: 70, new ShotLook("fx/candle")),
        ["Burst/honey-queen"] = Bees(3, new ShotLook("fx/blueberry", 0.8f)),
        ["Throw/cat-mummy"] = Throw("fx/cream", blast: "Effect/Cream_Blast"),
        ["Throw/goblin-bomber"] = Bomb("fx/grape-bomb"),
        ["Throw/mole-baron"] = Bomb("fx/cheese-bomb", count: 3),
        ["Throw/wax-king"] = Throw("fx/icing", "Pool/icing/3"),
        ["Throw/honey-queen"] = Throw("fx/syrup-drop", "Pool/syrup/3", count: 2, blast: "Effect/Syrup_Blast"),
        ["Throw/melting-pot"] = Throw("fx/yolk", "Pool/fire/2", count: 3),
        ["Explode/puffball"] = Explode(blast: "Effect/Flour_Blast", "Pool/flour/3/1", share: 0.2f),
    };

    /// <param name="name">the part of the key after "MonsterWeapon/"</param>
    public static Entity? BuildWeapon(string name) => FindPlan(name) is { } plan ? WeaponKit.Build("MonsterWeapon/" + name, "", plan) : null;

    /// <param name="name">the part of the key after "MonsterDamage/"</param>
    public static Entity? BuildShot(string name) => FindPlan(name)?.BuildShot("MonsterDamage/" + name);

    private static WeaponPlan? FindPlan(string name)
    {
        var words = name.Split('/');   // the way to fight, who does it, and perhaps a part of the shot
        var user = string.Join('/', words.Take(2));
        return (RunPlace.Current().IsSecondWorld ? feast.GetValueOrDefault(user) : null) ?? own.GetValueOrDefault(user) ?? kinds.GetValueOrDefault(words[0]);
    }
}
