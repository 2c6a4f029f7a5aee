using Game.Fights.Characters;
using Game.Fights.Effects;

namespace Game.Rooms.Monsters;

/// <summary>Gives the last blow of a fight its moment. Nobody is left whom it could hold up.</summary>
internal static class LastBlow
{
    private const float Slowness = 0.3f;
    private const double Seconds = 0.28;
    private const float Shake = 0.08f;

    public static async Task Show(ACharacter fallen, CancellationToken token)
    {
        var clock = Runtime.Current.Clock;
        if (clock.TimeScale != 1)
            return;
        AEffect.Show(fallen, "Effect/Last_Blow", fallen.GetCenterPosition());
        fallen.GetCamera()?.ShakeAt(fallen.GetCenterPosition(), Shake);
        clock.TimeScale = Slowness;
        try
        {
            await Wait.RealSeconds(Seconds, token);
        }
        finally
        {
            clock.TimeScale = 1;
        }
    }
}
