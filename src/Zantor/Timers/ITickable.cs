namespace Zantor.Timers;

/// <summary>An object that is called in every frame while it is registered with the <see cref="TimerManager"/>.</summary>
public interface ITickable
{
    void Tick(float deltaTime);
}
