namespace Zantor;

public interface IPoolable : IDisposable
{
    Framework GetFramework();

    /// <summary>Whether the object is in use, and not in its pool.</summary>
    bool IsActive();

    void OnAllocate();

    void OnRestore();

    /// <summary>Creates another object like this one, so that the pool can lend out both.</summary>
    IPoolable Clone();
}
