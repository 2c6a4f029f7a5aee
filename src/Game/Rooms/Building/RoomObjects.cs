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
/// Builds the objects of a map. The class of an object names its component, for which <see cref="makers"/> has a line. An object
/// without a class is only a picture.
/// </summary>
internal sealed class RoomObjects(RoomPlan plan)
{
    private const float LowestStanding = 0.25f;
    private const float SpringSec = 0.35f;

    private static readonly Dictionary<string, Action<RoomPart>> makers = new()
    {
        ["ABoss5"] = GiantKit.MakeGiant,
        ["ABossDoor"] = DoorParts.MakeBossDoor,
        ["ACameraFocus"] = part => part.Entity.Add(new ACameraFocus()),
        ["AClear"] = GoalParts.MakeClear,
        ["AClearNoDamage"] = part => part.Entity.Add(new AClearNoDamage()),
        ["ADestructible"] = BreakableParts.MakeDestructible,
        ["ADoor"] = DoorParts.MakeDoor,
        ["AEntranceHard"] = DoorParts.MakeHardEntrance,
        ["AEntranceNormal"] = DoorParts.MakeNormalEntrance,
        ["AEntranceTrial"] = DoorParts.MakeTrialEntrance,
        ["AEntranceTrialSelector"] = part => part.Entity.Add(new AEntranceTrialSelector()),
        ["AExplosable"] = BreakableParts.MakeExplosable,
        ["AHealth"] = ShopParts.MakeHealth,
        ["AHelicopterClear"] = part => part.Entity.Add(new AHelicopterClear()),
        ["AHelicopterCollider"] = HelicopterKit.MakeCollider,
        ["AHelicopterInteractor"] = HelicopterKit.MakeInteractor,
        ["AHelicopterPlayer"] = HelicopterKit.MakeHelicopter,
        ["AIndicatorTarget"] = part => part.Entity.Add(new AIndicatorTarget()),
        ["AItemSpawner"] = part => part.Entity.Add(new AItemSpawner { id = part.Values.Whole("id"), spawnId = part.Values.Whole("spawnId") }),
        ["AMapDamageNode"] = part => part.Entity.Add(new AMapDamageNode()),
        ["AMapSummonNode"] = part => part.Entity.Add(new AMapSummonNode()),
        ["AMonsterSpawner"] = MonsterParts.MakeSpawner,
        ["AMonsterSpawnerGroup"] = MonsterParts.MakeGroup,
        ["AMonsterSpawnerProcessor"] = MonsterParts.MakeProcessor,
        ["ANext"] = GoalParts.MakeNext,
        ["ANpc"] = PeopleParts.MakeNpc,
        ["ANuclear"] = HazardParts.MakeNuclear,
        ["APath"] = PigKit.MakePath,
        ["AProp"] = BreakableParts.MakeProp,
        ["APropPhysic"] = BreakableParts.MakePhysicProp,
        ["ARandomSelect"] = part => part.Link = _ => part.Entity.Add(new ARandomSelect()),   // created after its children, since it chooses one of them at once
        ["ARoomFinishTrigger"] = GoalParts.MakeFinishTrigger,
        ["ASave"] = GoalParts.MakeSave,
        ["AShopDisplay"] = ShopParts.MakeDisplay,
        ["AStageClearChest"] = ChestParts.MakeStageClearChest,
        ["AStartPosition"] = part => part.Entity.Add(new AStartPosition()),
        ["ATimer"] = GoalParts.MakeTimer,
        ["ATrap"] = TrapParts.MakeTrap,
        ["ATrapNode"] = TrapParts.MakeNode,
        ["ATrapNodePath"] = TrapParts.MakePath,
        ["ATrapSaw"] = TrapParts.MakeSaw,
        ["ATrapSpike"] = TrapParts.MakeSpikes,
        ["ATreasureBigPig"] = PigKit.MakeBigPig,
        ["ATreasureChest"] = ChestParts.MakeChest,
        ["ATrialClear"] = GoalParts.MakeTrialClear,
        ["ATrigger"] = MakeTrigger,
        ["ATriggerIndicatorTarget"] = GuideParts.MakePoint,
        ["ATutorialFixedWeapon"] = part => part.Entity.Add(new ATutorialFixedWeapon()),
        ["ATutorialMinimap"] = part => part.Entity.Add(new ATutorialMinimap()),
        ["ATutorialWeapon"] = part => part.Entity.Add(new ATutorialWeapon()),
        ["AWall"] = part => part.AddBody(),
        ["AWeaponSelectItem"] = part => part.Entity.Add(new AWeaponSelectItem()),
        ["AWeaponSelector"] = part => part.Entity.Add(new AWeaponSelector()),
        ["Guide"] = part => part.Entity.Add(new Guide { tutorialId = part.Values.Whole("tutorialId") }),
    };

    // The sprites that objects of these classes show, unless the map names another one.
    private static readonly Dictionary<string, string> looks = new()
    {
        ["AClear"] = "dungeon/goal-portal",
        ["ANext"] = "dungeon/stairs",
        ["ATrialClear"] = "dungeon/goal-portal",
        ["ASave"] = "dungeon/save-point",
        ["AHealth"] = "dungeon/health-station",
        ["AShopDisplay"] = "dungeon/shop-stand",
        ["ANpc"] = "hero/mechanic",
        ["ATrapSpike"] = "dungeon/spikes",
        ["AEntranceNormal"] = "dungeon/entrance-normal",
        ["AEntranceHard"] = "dungeon/entrance-hard",
        ["AEntranceTrial"] = "dungeon/entrance-trial",
        ["AWeaponSelectItem"] = "dungeon/weapon-pedestal",
        ["AHelicopterClear"] = "map/landing-pad",
        ["Guide"] = "icon/play",
    };

    // The classes of objects that appear only after the fight.
    private static readonly string[] late = ["AClear", "ANext", "ATrialClear"];

    private static readonly string[] flat = ["AHelicopterClear", "ANext", "ATrapSpike", "Guide"];
    private static readonly string[] furniture = ["", "AWall", "AProp", "ADestructible", "AExplosable"];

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
        if (makers.TryGetValue(thing.Class, out var make))
            make(part);
        else if (thing.Class.Length > 0)
            Log.Error(thing.Fault($"there is no class '{thing.Class}'").Message);
        if (!part.HasOwnLook)
            AddLook(part);
        if (thing.Properties.Number("light") is > 0 and var size)
            Lamps.AddLamp(part.Entity, plan.Theme, size, plan.IsWall(thing.Position));
        return part;
    }

    private void AddLook(RoomPart part)
    {
        if (part.FindSprite(usual: looks.GetValueOrDefault(part.Thing.Class, "")) is not { } sprite)
            return;
        var isFurniture = furniture.Contains(part.Thing.Class);
        var isStanding = IsStanding(sprite, part.Thing);
        var look = part.AddLook(
            "Look", sprite, isStanding ? SortingLayer.Default : isFurniture ? SortingLayer.Ground : SortingLayer.OnGround,
            isStanding ? 0 : RoomOrder.Furniture);
        if (late.Contains(part.Thing.Class))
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
        if ((isFurniture || late.Contains(part.Thing.Class)) && isStanding && SeeThrough.IsTall(box))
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
        return above > LowestStanding && below < 0.3f && !flat.Contains(thing.Class) && !plan.IsWall(thing.Position);
    }
}
