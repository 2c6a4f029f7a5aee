using Game.Fights.Characters;

namespace Game.Fights.Effects;

/// <summary>Slows the game down for a moment after the last kill of a fight, and longer after the death of a boss.</summary>
internal static class LastBlow
{
    public const double MonsterSec = 0.28;
    public const double BossSec = 0.6;
    public const double HeroSec = 0.9;   // the slow motion after the hero's death: long enough to see who has beaten him
    private const float Slowness = 0.3f;
    private const float Shake = 0.08f;

    public static async Task Show(ACharacter fallen, double seconds, CancellationToken token)
    {
        var clock = Runtime.Current.Clock;
        if (clock.TimeScale != 1)
            return;
        AEffect.Show(fallen, "Effect/Last_Blow", fallen.GetCenterPosition());
        fallen.GetCamera()?.ShakeAt(fallen.GetCenterPosition(), Shake);
        clock.TimeScale = Slowness;
        try
        {
            await Wait.RealSeconds(seconds, token);
        }
        finally
        {
            clock.TimeScale = 1;
        }
    }
}
