using Engine;

namespace Sdk.Remote;

public enum DependencyStatus
{
    Available = 0,
    UnavailableOther = 1,
}

/// <summary>Thrown when this device lacks something that an outside platform needs.</summary>
public sealed class DependencyException(string message) : Exception(message);

/// <summary>Asks an outside platform whether it can be used on this device, again and again until it answers.</summary>
public static class DependencyCheck
{
    private const int Attempts = 20;
    private const double SecondsBetween = 0.3;

    /// <param name="check">throws an <see cref="InvalidOperationException"/> while another check is running</param>
    public static async Task Run(Func<Task<DependencyStatus>> check)
    {
        for (var attempt = 0; attempt < Attempts; attempt++)
        {
            try
            {
                var status = await check();
                if (status != DependencyStatus.Available)
                    throw new DependencyException($"Firebase dependency error: {status}");
                return;
            }
            catch (InvalidOperationException)
            {
                await Wait.RealSeconds(SecondsBetween);
            }
        }
        throw new DependencyException("Firebase dependency check contention did not resolve within 6s");
    }
}
