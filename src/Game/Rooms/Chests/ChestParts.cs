using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Effects;
using Game.Rooms.Guides;
using Game.Rooms.Parts;
using Game.Sound;

namespace Game.Rooms.Chests;

internal static class ChestParts
{
    private const float Reach = 0.75f;       // how close the hero has to come
    private const float Rise = 0.35f;        // extra reach behind a chest, where the hero seems to touch the lid long before he reaches the foot
    private const float IconHeight = 1.1f;
    private const float BubbleHeight = 1;
    private const float Glow = 0.9f;

    private static readonly AnimatorController lid = RoomClips.Switch("Closed", "Opened", "Open", stretch: 1.5f);

    public static void MakeChest(RoomPart part) => Make(part, new ATreasureChest
    {
        uiNode = part.AddBone(BoneType.UISpeech, BubbleHeight),
        animator = part.Entity.Add(new Animator { Controller = lid }),
        collider = AddReach(part),
        icon = AddIcon(part),
        look = new Entity("Look", part.Entity),
    });

    public static void MakeStageClearChest(RoomPart part) => Make(part, new AStageClearChest
    {
        uiNode = part.AddBone(BoneType.UISpeech, BubbleHeight),
        animator = part.Entity.Add(new Animator { Controller = lid }),
        collider = AddReach(part),
        icon = AddIcon(part),
        look = new Entity("Look", part.Entity),
    });

    private static void Make(RoomPart part, ATreasureChest chest)
    {
        var (values, run) = (part.Values, part.Plan.Run);
        chest.Id = values.Whole("Id");
        chest.keyId = values.Whole("keyId");
        chest.dropIdC = run.ChooseDrop(values.Whole("dropIdC"));
        chest.dropIdB = run.ChooseDrop(values.Whole("dropIdB"));
        chest.dropIdA = run.ChooseDrop(values.Whole("dropIdA"));
        chest.dropIdS = run.ChooseDrop(values.Whole("dropIdS"));
        chest.dropIdSS = run.ChooseDrop(values.Whole("dropIdSS"));
        chest.autoOpen = values.Flag("autoOpen");
        chest.ableActionPoint = values.Flag("ableActionPoint");
        chest.ableRecord = values.Flag("ableRecord");
        chest.bonusChest = values.Flag("bonusChest");
        chest.relicChest = values.Flag("relicChest");
        chest.notRoomConditionChest = values.Flag("notRoomConditionChest");
        chest.ignoreTutorial = values.Flag("ignoreTutorial");
        chest.openSound = SoundKit.AddAfx(part.Entity, values.Text("sprite"), "openSound");
        chest.landSound = SoundKit.AddAfx(part.Entity, "ATreasureChest", "landSound");
        part.HasOwnLook = true;
        part.AddBody();
        part.AddShadow(0.9f);
        // The lamp belongs to the picture of the closed chest, so an open chest is dark.
        Lamps.AddLamp(part.AddLook("Closed", part.FindSprite(), parent: chest.look).Entity, part.Plan.Theme, Glow, hangs: false);
        part.AddLook("Opened", part.FindSprite("-open") ?? part.FindSprite(), parent: chest.look).Entity.SetActive(false);
        part.Entity.Add(chest);
    }

    private static BoxCollider AddReach(RoomPart part)
    {
        part.Entity.Layer = PhysicsLayers.Index("Trigger");
        return part.Entity.Add(new BoxCollider
        {
            Size = part.Thing.Size + new Vector2(2 * Reach, (2 * Reach) + Rise),
            Offset = new Vector2(0, Rise / 2),
            IsTrigger = true,
        });
    }

    private static AIcon AddIcon(RoomPart part)
    {
        var icon = new Entity("Icon", part.Entity);
        icon.Transform.LocalPosition = new Vector3(0, IconHeight, 0);
        return icon.Add(new AIcon { spriteRenderer = icon.Add(new SpriteRenderer { Layer = SortingLayer.Effect }) });
    }
}
