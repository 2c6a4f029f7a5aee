using System.Reflection;
using System.Runtime.Loader;

namespace Game.Tests.Start;

/// <summary>
/// A process can only run one game, because of its static members. This loads all code of the game once more, so that several games run side by side.
/// They can only exchange what both sides know, such as texts and numbers.
/// </summary>
internal sealed class OwnGame() : AssemblyLoadContext("Another device")
{
    private static readonly string[] ours = ["Engine", "Zantor", "Sdk", "Game", "Testers", "AutoPlayer", "Game.Tests"];

    /// <summary>Creates an object of this class in the other game.</summary>
    public dynamic Create<T>(params object[] arguments) =>
        Activator.CreateInstance(LoadFromAssemblyPath(typeof(T).Assembly.Location).GetType(typeof(T).FullName!)!, arguments)!;

    protected override Assembly? Load(AssemblyName name) =>
        ours.Contains(name.Name) ? LoadFromAssemblyPath(Path.Combine(AppContext.BaseDirectory, name.Name + ".dll")) : null;
}
