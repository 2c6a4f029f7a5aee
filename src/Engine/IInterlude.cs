using Engine.Sound;

namespace Engine;

/// <summary>
/// Has the player's whole attention for a while, as an advertisement does. Behind it the game stands still and silent, down to
/// its last clock, and afterwards it goes on as if nothing had been. <see cref="Runtime.Interlude"/> begins and ends it.
/// </summary>
public interface IInterlude
{
    /// <summary>The only sounds that are heard meanwhile.</summary>
    SoundBus Sounds { get; }

    /// <summary>Called once a frame in place of all hooks; what its views were told by touches has happened before.</summary>
    void Run(float seconds);
}
