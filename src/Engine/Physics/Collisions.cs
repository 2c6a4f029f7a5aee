using System.Numerics;

namespace Engine.Physics;

/// <summary>Finds in each step which solid colliders touch, lets <see cref="Separation"/> keep them apart, and reports the contacts.</summary>
internal sealed class Collisions(PhysicsWorld world)
{
    // Distance that is kept from flat surfaces, so that a ray cast by a figure at a wall does not begin inside the wall.
    private const float Skin = 0.01f;

    private readonly Separation separation = new();
    private readonly List<Collider> near = [];
    private readonly List<Heard> heard = [];   // only the contacts that some component listens to
    private List<Meeting> meetings = [];   // the contacts of this step; each has the same index as its push in the separation
    private List<Meeting> meetingsBefore = [];

    /// <param name="Stint">that of the collider that has found the contact</param>
    /// <param name="OtherStint">that of the other collider</param>
    private readonly record struct Meeting(int Stint, int OtherStint);

    /// <param name="Contact">as the first collider sees it</param>
    /// <param name="IsNew">whether the two did not touch in the step before</param>
    private readonly record struct Heard(Contact Contact, bool IsNew);

    public void Step(List<Rigidbody> bodies, float stepTime)
    {
        (meetings, meetingsBefore) = (meetingsBefore, meetings);
        meetings.Clear();
        heard.Clear();
        separation.Begin();
        foreach (var body in bodies)
            body.Mover = separation.AddMover(body.BeginStep(stepTime), body.Lightness);
        foreach (var body in bodies)
        {
            var first = meetings.Count;
            if (body.Lightness > 0)
            {
                foreach (var collider in body.Colliders)
                    FindMeetings(collider, body);
            }
            body.Meetings = (first, meetings.Count - first);
        }
        separation.Run(stepTime);
        foreach (var body in bodies)
            body.EndStep(separation.VelocityOf(body.Mover), separation.WayOf(body.Mover), stepTime);
    }

    public void Report()
    {
        foreach (var (contact, isNew) in heard)
        {
            Tell(isNew, contact);
            Tell(isNew, new Contact(contact.Other, contact.Own, contact.Point, -contact.Normal));
        }
    }

    private void FindMeetings(Collider collider, Rigidbody body)
    {
        if (collider.MapPlace is not { Layer: var layer })
            return;
        ref readonly var shape = ref collider.ShapeOnMap;
        near.Clear();
        world.Map.Find(shape.Low - new Vector2(Skin), shape.High + new Vector2(Skin), world.MeetingsOf(layer), near, after: collider.Serial);
        foreach (var other in near)   // older ones that can be pushed are left out, because they find this collider themselves
        {
            var otherBody = other.Body;
            if (otherBody == body)
                continue;
            ref readonly var otherShape = ref other.ShapeOnMap;
            var gap = shape.Gap(Vector2.Zero, otherShape, out var normal);
            if (shape.Radius == 0 || otherShape.Radius == 0)
                gap -= Skin;
            if (gap > 0)
                continue;
            var meeting = new Meeting(collider.Stint, other.Stint);
            var before = meetingsBefore.IndexOf(meeting, body.Meetings.First, body.Meetings.Count);
            separation.AddPush(body.Mover, otherBody?.Mover ?? 0, normal, gap, before);
            if (collider.IsHeard || other.IsHeard)
                heard.Add(new Heard(new Contact(collider, other, PointBetween(shape, otherShape, normal), normal), before < 0));
            meetings.Add(meeting);
        }
    }

    private static Vector2 PointBetween(in Shape shape, in Shape other, Vector2 normal)
    {
        if (shape.Radius > 0)
            return shape.Center - (normal * shape.Radius);
        if (other.Radius > 0)
            return other.Center + (normal * other.Radius);
        return (Vector2.Max(shape.Low, other.Low) + Vector2.Min(shape.High, other.High)) / 2;
    }

    private static void Tell(bool isNew, in Contact contact)
    {
        var (entity, mover) = (contact.Own.Entity, contact.Own.Body?.Entity);
        if (entity.HearsCollisions && contact.Own.IsLive && contact.Other.IsLive)
            entity.Tell(isNew, contact);
        if (mover != entity && mover is { HearsCollisions: true } && contact.Own.IsLive && contact.Other.IsLive)
            mover.Tell(isNew, contact);
    }
}
