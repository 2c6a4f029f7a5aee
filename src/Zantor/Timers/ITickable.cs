namespace Zantor.Timers;

/// <summary>Wants a call in every frame while it is registered with the <see cref="TimerManager"/>.</summary>
public interface ITickable
{
    void Tick(float deltaTime);
}
