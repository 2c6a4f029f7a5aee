using System.Numerics;
using nkast.Aether.Physics2D.Dynamics;
using LibraryContact = nkast.Aether.Physics2D.Dynamics.Contacts.Contact;

namespace Engine.Physics;

/// <summary>Collects during a step which solid colliders begin and cease to touch, and reports it afterwards.</summary>
internal sealed class ContactReports
{
    private readonly List<Pair> touching = [];
    private readonly List<Pair> ended = [];
    private readonly List<Pair> round = [];

    public ContactReports(World world)
    {
        world.ContactManager.BeginContact += Begin;
        world.ContactManager.EndContact += End;
    }

    private readonly record struct Pair(
        LibraryContact Contact, Collider First, Collider Second, Vector2 Point, Vector2 Normal, bool IsNew);

    public void Report()
    {
        // Hooks may end contacts by what they switch off, so each list is copied before it is told.
        Copy(ended);
        ended.Clear();
        foreach (var pair in round)
        {
            TellEnd(pair.First, pair.Second);
            TellEnd(pair.Second, pair.First);
        }

        Copy(touching);
        for (var i = 0; i < touching.Count; i++)
            touching[i] = touching[i] with { IsNew = false };
        foreach (var pair in round)
        {
            Tell(pair.IsNew, new Contact(pair.First, pair.Second, pair.Point, pair.Normal));
            Tell(pair.IsNew, new Contact(pair.Second, pair.First, pair.Point, -pair.Normal));
        }
    }

    private static void Tell(bool isNew, in Contact contact)
    {
        if (!contact.Own.IsLive || !contact.Other.IsLive)
            return;
        var entity = contact.Own.Entity;
        entity.Tell(isNew, contact);
        if (contact.Own.Body is { } body && body.Entity != entity)
            body.Entity.Tell(isNew, contact);
    }

    private static void TellEnd(Collider own, Collider other)
    {
        if (!own.Exists())
            return;
        own.Entity.TellCollisionEnd(other);
        if (own.Body is { } body && body.Entity != own.Entity)
            body.Entity.TellCollisionEnd(other);
    }

    private void Copy(List<Pair> pairs)
    {
        round.Clear();
        round.AddRange(pairs);
    }

    private bool Begin(LibraryContact contact)
    {
        contact.GetWorldManifold(out var normal, out var points);
        touching.Add(new Pair(
            contact, (Collider)contact.FixtureA.Tag, (Collider)contact.FixtureB.Tag,
            SolidBody.Convert(points[0]), -SolidBody.Convert(normal), IsNew: true));
        return true;
    }

    private void End(LibraryContact contact)
    {
        for (var i = 0; i < touching.Count; i++)
        {
            if (touching[i].Contact != contact)
                continue;
            if (!touching[i].IsNew)
                ended.Add(touching[i]);
            touching.RemoveAt(i);
            return;
        }
    }
}
