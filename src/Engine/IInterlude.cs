using Engine.Sound;

namespace Engine;

/// <summary>
/// Takes over the screen for a while, as an advertisement does. Meanwhile the game stands still, with its sounds and all its clocks, and
/// afterwards it goes on as if nothing had happened. Set <see cref="Runtime.Interlude"/> to begin, and to null to end it.
/// </summary>
public interface IInterlude
{
    /// <summary>The only sounds that can be heard during the interlude.</summary>
    SoundBus Sounds { get; }

    /// <summary>Called once a frame instead of all hooks. The interlude's views have already handled touches by then.</summary>
    void Run(float seconds);
}
