using System.Numerics;
using Game.Fights.Characters.Heroes;
using Game.Fights.Characters.Monsters;

namespace Game.Tests.Fights;

/// <summary>Plays the hero badly, but tries everything: walks about, stands and fires, dashes and throws.</summary>
internal sealed class ScriptedHero(TestGame game, APlayer hero, int seed)
{
    private readonly Random random = new(seed);
    private double nextThought;

    public void Think()
    {
        var now = game.Runtime.Clock.GameTime;
        if (now < nextThought)
            return;
        nextThought = now + (0.2 + (0.8 * random.NextDouble()));
        hero.SetMoveInput(random.NextSingle() < 0.5f ? Vector3.Zero : ChooseWay());
        if (random.NextSingle() < 0.15f)
            hero.Dash();
        if (random.NextSingle() < 0.1f)
            hero.Throw();
    }

    // Chooses a random direction while there is a target, and otherwise mostly that of a monster.
    private Vector3 ChooseWay()
    {
        var angle = random.NextSingle() * MathF.Tau;
        if (!hero.HasTarget() && random.NextSingle() < 0.7f && game.FindAll<AMonster>().FirstOrDefault(monster => monster.IsTargetable()) is { } monster)
            return monster.Transform.Position - hero.Transform.Position;
        return new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0);
    }
}
