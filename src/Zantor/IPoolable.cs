namespace Zantor;

/// <summary>What the pools ask of an object that they lend out: plain ones and those placed in scenes.</summary>
public interface IPoolable : IDisposable
{
    Framework GetFramework();

    /// <summary>True while it is taken from its pool.</summary>
    bool IsActive();

    void OnAllocate();

    void OnRestore();

    /// <summary>A new pool member like this one.</summary>
    IPoolable Clone();
}
