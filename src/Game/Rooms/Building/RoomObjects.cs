using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.Maps;
using Engine.Tweens;
using Game.Cameras;
using Game.Fights.Characters;
using Game.Fights.Effects;
using Game.Fights.Weapons;
using Game.Rooms.Breakables;
using Game.Rooms.Chests;
using Game.Rooms.Doors;
using Game.Rooms.Giant;
using Game.Rooms.Goals;
using Game.Rooms.Guides;
using Game.Rooms.Hazards;
using Game.Rooms.Items;
using Game.Rooms.Monsters;
using Game.Rooms.Parts;
using Game.Rooms.People;
using Game.Rooms.Pigs;
using Game.Rooms.Shop;
using Game.Rooms.Traps;
using Game.Rooms.Tutorial;
using Game.Rooms.Vehicles;
using Zantor.Tweens;

namespace Game.Rooms.Building;

/// <summary>
/// Builds the objects of a map. The class of an object names its component, for which <see cref="kinds"/> has a line. An object
/// without a class is only a picture.
/// </summary>
internal sealed class RoomObjects(RoomPlan plan)
{
    private const float LowestStanding = 0.25f;
    private const float SpringSec = 0.35f;

    private static readonly Dictionary<string, Kind> kinds = new()
    {
        [""] = new(_ => { }, IsFurniture: true),
        ["ABoss5"] = new(GiantKit.MakeGiant),
        ["ABossDoor"] = new(DoorParts.MakeBossDoor),
        ["ACameraFocus"] = new(Make<ACameraFocus>),
        ["AClear"] = new(GoalParts.MakeClear, Look: "dungeon/goal-portal", IsLate: true),
        ["AClearNoDamage"] = new(Make<AClearNoDamage>),
        ["ADestructible"] = new(BreakableParts.MakeDestructible, IsFurniture: true),
        ["ADoor"] = new(DoorParts.MakeDoor),
        ["AEntranceHard"] = new(DoorParts.MakeHardEntrance, Look: "dungeon/entrance-hard"),
        ["AEntranceNormal"] = new(DoorParts.MakeNormalEntrance, Look: "dungeon/entrance-normal"),
        ["AEntranceTrial"] = new(DoorParts.MakeTrialEntrance, Look: "dungeon/entrance-trial"),
        ["AEntranceTrialSelector"] = new(Make<AEntranceTrialSelector>),
        ["AExplosable"] = new(BreakableParts.MakeExplosable, IsFurniture: true),
        ["AHealth"] = new(ShopParts.MakeHealth, Look: "dungeon/health-station"),
        ["AHelicopterClear"] = new(Make<AHelicopterClear>, Look: "map/landing-pad", IsFlat: true),
        ["AHelicopterCollider"] = new(HelicopterKit.MakeCollider),
        ["AHelicopterInteractor"] = new(HelicopterKit.MakeInteractor),
        ["AHelicopterPlayer"] = new(HelicopterKit.MakeHelicopter),
        ["AIndicatorTarget"] = new(Make<AIndicatorTarget>),
        ["AItemSpawner"] = new(part => part.Entity.Add(new AItemSpawner { id = part.Values.Whole("id"), spawnId = part.Values.Whole("spawnId") })),
        ["AMapDamageNode"] = new(Make<AMapDamageNode>),
        ["AMapSummonNode"] = new(Make<AMapSummonNode>),
        ["AMonsterSpawner"] = new(MonsterParts.MakeSpawner),
        ["AMonsterSpawnerGroup"] = new(MonsterParts.MakeGroup),
        ["AMonsterSpawnerProcessor"] = new(MonsterParts.MakeProcessor),
        ["ANext"] = new(GoalParts.MakeNext, Look: "dungeon/stairs", IsLate: true, IsFlat: true),
        ["ANpc"] = new(PeopleParts.MakeNpc, Look: "hero/mechanic"),
        ["ANuclear"] = new(HazardParts.MakeNuclear),
        ["APath"] = new(PigKit.MakePath),
        ["AProp"] = new(BreakableParts.MakeProp, IsFurniture: true),
        ["APropPhysic"] = new(BreakableParts.MakePhysicProp),
        ["ARandomSelect"] = new(part => part.Link = _ => part.Entity.Add(new ARandomSelect())),   // created after its children, since it chooses one of them at once
        ["ARoomFinishTrigger"] = new(GoalParts.MakeFinishTrigger),
        ["ASave"] = new(GoalParts.MakeSave, Look: "dungeon/save-point"),
        ["AShopDisplay"] = new(ShopParts.MakeDisplay, Look: "dungeon/shop-stand"),
        ["AStageClearChest"] = new(ChestParts.MakeStageClearChest),
        ["AStartPosition"] = new(Make<AStartPosition>),
        ["ATimer"] = new(GoalParts.MakeTimer),
        ["ATrap"] = new(TrapParts.MakeTrap),
        ["ATrapNode"] = new(TrapParts.MakeNode),
        ["ATrapNodePath"] = new(TrapParts.MakePath),
        ["ATrapSaw"] = new(TrapParts.MakeSaw),
        ["ATrapSpike"] = new(TrapParts.MakeSpikes),
        ["ATreasureBigPig"] = new(PigKit.MakeBigPig),
        ["ATreasureChest"] = new(ChestParts.MakeChest),
        ["ATrialClear"] = new(GoalParts.MakeTrialClear, Look: "dungeon/goal-portal", IsLate: true),
        ["ATrigger"] = new(MakeTrigger),
        ["ATriggerIndicatorTarget"] = new(GuideParts.MakePoint),
        ["ATutorialFixedWeapon"] = new(Make<ATutorialFixedWeapon>),
        ["ATutorialMinimap"] = new(Make<ATutorialMinimap>),
        ["ATutorialWeapon"] = new(Make<ATutorialWeapon>),
        ["AWall"] = new(part => part.AddBody(), IsFurniture: true),
        ["AWeaponSelectItem"] = new(Make<AWeaponSelectItem>, Look: "dungeon/weapon-pedestal"),
        ["AWeaponSelector"] = new(Make<AWeaponSelector>),
        ["Guide"] = new(part => part.Entity.Add(new Guide { tutorialId = part.Values.Whole("tutorialId") }), Look: "icon/play", IsFlat: true),
    };

    /// <summary>Builds all objects of a layer below the root, or below the parent that they name.</summary>
    public void Add(Entity root, string layer)
    {
        var parts = plan.ObjectsOf(layer).ToDictionary(thing => thing.Id, thing => Make(thing, root));
        foreach (var part in parts.Values)
        {
            if (FindPart(part, "parent") is { } parent)
                parent.AddChild(part);
        }
        foreach (var part in parts.Values)
            part.Link?.Invoke(property => FindPart(part, property)?.Entity);

        RoomPart? FindPart(RoomPart part, string property)
        {
            var id = part.Values.Whole(property);
            if (id != 0 && plan.Map.Find(id)?.Layer != layer)
                Log.Error(part.Values.Fault(property, $"there is no object {id} in the layer '{layer}'").Message);
            return parts.GetValueOrDefault(id);   // null if the object is left out in this dungeon
        }
    }

    private static void Make<T>(RoomPart part)
        where T : Component, new() => part.Entity.Add(new T());

    private static void MakeTrigger(RoomPart part)
    {
        part.AddOwnTrigger();
        part.Entity.Add(new ATrigger());
    }

    private RoomPart Make(MapObject thing, Entity root)
    {
        var name = thing.Class.Length > 0 ? thing.Class : plan.FindSprite(thing)?.Name ?? "Mark";
        var part = new RoomPart(new Entity(name, root), thing, plan);
        part.Entity.Transform.LocalPosition = new Vector3(thing.Position, 0);
        if (!kinds.TryGetValue(thing.Class, out var kind))
        {
            Log.Error(thing.Fault($"there is no class '{thing.Class}'").Message);
            kind = kinds[""];
        }
        kind.Make(part);
        if (!part.HasOwnLook)
            AddLook(part, kind);
        if (thing.Properties.Has("trapLayer"))
            part.Entity.Add(new ATrapLayer { trapLayer = thing.Properties.Whole("trapLayer") });
        if (thing.Properties.Number("light") is > 0 and var size)
            Lamps.AddLamp(part.Entity, plan.Theme, size, plan.IsWall(thing.Position));
        return part;
    }

    private void AddLook(RoomPart part, Kind kind)
    {
        if (part.FindSprite(usual: kind.Look) is not { } sprite)
            return;
        var isFurniture = kind.IsFurniture;
        var isStanding = !kind.IsFlat && IsStanding(sprite, part.Thing);
        var look = part.AddLook(
            "Look", sprite, isStanding ? SortingLayer.Default : isFurniture ? SortingLayer.Ground : SortingLayer.OnGround,
            isStanding ? 0 : RoomOrder.Furniture);
        if (kind.IsLate)
            look.Entity.Add(new TweenningScale { start = 0, end = look.Transform.LocalScale.X, duration = SpringSec, ease = Ease.OutBack });
        look.Alpha = part.Values.Number("opacity", 1);
        look.IsLit = isFurniture && isStanding;
        if (isStanding)
        {
            var middle = ((sprite.Size.X / 2) - sprite.Pivot.X) * SpriteRenderer.UnitSize;
            part.AddShadow(sprite.Size.X / 105, look.Entity, isFurniture ? SortingLayer.Ground : SortingLayer.OnGround, RoomOrder.Furniture, look.FlipX ? -middle : middle);
        }
        var opacity = look.Alpha;
        var whole = isFurniture ? Stir(look, sprite) : look;
        var size = sprite.Size * SpriteRenderer.UnitSize;
        var left = (look.FlipX ? sprite.Size.X - sprite.Pivot.X : sprite.Pivot.X) * SpriteRenderer.UnitSize;
        var box = new Rect(-left, 0, size.X, size.Y - (sprite.Pivot.Y * SpriteRenderer.UnitSize));
        if ((isFurniture || kind.IsLate) && isStanding && SeeThrough.IsTall(box))
            look.Entity.Add(new SeeThrough { Box = box, Look = whole, Opacity = opacity });
    }

    // Animates flames and steam, and makes them as bright in a dark corner as anywhere else.
    private static IFadable Stir(SpriteRenderer look, Sprite sprite)
    {
        var (parts, stirring) = (Runtime.Current.Sprites.PartsOf(sprite.Name), Runtime.Current.Stirring);
        if (!parts.Any(part => stirring.Knows(part.Name)))
            return look;
        var (isStanding, phase) = (look.Layer == SortingLayer.Default, stirring.NextPhase());
        var whole = new Entity("Parts", look.Entity);
        whole.Transform.LocalScale = new Vector3(look.FlipX ? -1 : 1, 1, 1);
        IFadable group = isStanding ? whole.Add(new SortingGroup { Alpha = look.Alpha }) : look;
        foreach (var part in parts)
        {
            var stirs = stirring.Knows(part.Name);
            var entity = new Entity(part.Name, whole);
            entity.Transform.LocalPosition = new Vector3(part.Joint * SpriteRenderer.UnitSize, 0);
            entity.Add(new SpriteRenderer
            {
                Sprite = Runtime.Current.Sprites.FindPart(sprite, part.Name),
                Layer = stirs && !isStanding ? SortingLayer.Glow : look.Layer,
                Order = look.Order,
                IsLit = look.IsLit && !stirs,
            });
            if (stirs)
                stirring.Move(entity, part.Name, phase);
        }
        look.Sprite = null;
        return group;
    }

    private bool IsStanding(Sprite sprite, MapObject thing)
    {
        var below = sprite.Pivot.Y * SpriteRenderer.UnitSize;
        var above = (sprite.Size.Y * SpriteRenderer.UnitSize) - below;
        return above > LowestStanding && below < 0.3f && !plan.IsWall(thing.Position);
    }

    /// <summary>What a class of the map turns into.</summary>
    /// <param name="Make">adds its components</param>
    /// <param name="Look">its sprite, unless the map names another one</param>
    /// <param name="IsLate">whether it appears only after the fight</param>
    /// <param name="IsFlat">whether it lies on the floor, however high its sprite is</param>
    /// <param name="IsFurniture">whether it belongs to the room, and gets its light and shade</param>
    private sealed record Kind(Action<RoomPart> Make, string Look = "", bool IsLate = false, bool IsFlat = false, bool IsFurniture = false);
}
