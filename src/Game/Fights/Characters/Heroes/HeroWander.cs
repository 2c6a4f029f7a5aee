/*
 * Sends the hero to random places nearby with a navigation agent, pausing between choices. Start
 * must come first, since Tick does nothing without a live agent on the ground.
 */
using Engine.Navigation;

namespace Game.Fights.Characters.Heroes;

/// <summary>Lets a hero stroll about the base camp.</summary>
internal sealed class HeroWander(APlayer hero)
{
    private NavigationAgent? agent;
    private double nextWanderTime;

    public void Start()
    {
        // The agent is added once and reused by later strolls.
        agent ??= hero.Entity.Add(new NavigationAgent());
        agent.Enabled = true;
        nextWanderTime = 0;
    }

    public void Stop()
    {
        if (agent != null)
            agent.Enabled = false;
    }

    public void Tick()
    {
        if (agent is not { IsLive: true, IsOnGround: true })
            return;
        hero.Model?.SetMoveSpeed(agent.Velocity.Length());
        var (now, random) = (Runtime.Current.Clock.GameTime, hero.GetRandom());
        if (now < nextWanderTime)
            return;
        // Set before the search, so a failed search also waits 2 to 10 seconds before the next
        // try.
        nextWanderTime = now + random.Range(2f, 10f);
        var place = hero.Transform.Position;
        if (!hero.FindPlaceNear(ref place, random.Range(1f, 3f)))
            return;
        hero.SetDirection((place - hero.Transform.Position).ToUnit());
        agent.Speed = random.Range(0f, 1f) > 0.5f ? 0.5f : 1;
        agent.GoTo(place.Flat());
    }
}
