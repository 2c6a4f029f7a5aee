using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Weapons.Damage;
using Game.Rooms.Parts;

namespace Game.Rooms.People;

internal static class PeopleParts
{
    public static void MakeNpc(RoomPart part)
    {
        var body = new Entity("Body", part.Entity) { Layer = CollisionLayers.Wall };
        body.Add(new AWall());
        body.Add(new CircleCollider { Radius = 0.35f });
        part.Entity.Add(new ANpc
        {
            notRoomCondition = part.Values.Flag("notRoomCondition"),
            npcId = part.Values.Whole("npcId"),
            speechBone = part.AddBone(BoneType.UISpeech, 1.6f),
            triggerInteraction = part.AddOfferAround(),
        });
    }
}
