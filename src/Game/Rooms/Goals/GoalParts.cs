using Game.Fights.Characters;
using Game.Rooms.Parts;
using Game.Rooms.Timing;

namespace Game.Rooms.Goals;

/// <summary>Builds the parts of the maps that end a room or a stage, such as portals and stairs.</summary>
internal static class GoalParts
{
    private const float ButtonHeight = 2;

    public static void MakeClear(RoomPart part) => part.Entity.Add(new AClear
    {
        clearable = part.Values.Flag("clearable"),
        uiNode = part.AddBone(BoneType.UISpeech, ButtonHeight),
        trigger = part.AddOfferAround(),
    });

    public static void MakeNext(RoomPart part) => part.Entity.Add(new ANext
    {
        uiNode = part.AddBone(BoneType.UISpeech, ButtonHeight),
        trigger = part.AddOfferAround(),
    });

    public static void MakeTrialClear(RoomPart part) => part.Entity.Add(new ATrialClear
    {
        uiNode = part.AddBone(BoneType.UISpeech, ButtonHeight),
        trigger = part.AddOfferAround(),
    });

    // The save point is a cat that opens its eyes when there is something to save.
    public static void MakeSave(RoomPart part)
    {
        const string Cat = "dungeon/save-point";
        part.HasOwnLook = true;
        part.AddShadow(1);
        var awake = part.AddLook("Awake", part.FindSprite("-on", Cat)).Entity;
        awake.SetActive(false);
        part.Entity.Add(new ASave
        {
            uiNode = part.AddBone(BoneType.UISpeech, 1.4f),
            trigger = part.AddOfferAround(),
            asleep = part.AddLook("Asleep", part.FindSprite(usual: Cat)).Entity,
            awake = awake,
        });
    }

    public static void MakeFinishTrigger(RoomPart part) => part.Entity.Add(new ARoomFinishTrigger { trigger = part.AddTriggerAround() });

    public static void MakeTimer(RoomPart part) => part.Entity.Add(new ATimer
    {
        isInfinite = part.Values.Flag("isInfinite"),
        time = part.Values.Number("time", 60),
    });
}
