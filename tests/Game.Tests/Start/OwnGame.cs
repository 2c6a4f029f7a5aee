using System.Reflection;
using System.Runtime.Loader;

namespace Game.Tests.Start;

/// <summary>
/// A program keeps one game, in many static members. This loads all code of the game once more, so that several run side by side,
/// each as if it were alone. What both sides know, such as texts and numbers, is all they can say to each other.
/// </summary>
internal sealed class OwnGame() : AssemblyLoadContext("Another device")
{
    private static readonly string[] ours = ["Engine", "Zantor", "Sdk", "Game", "Testers", "AutoPlayer", "Game.Tests"];

    /// <summary>Makes an object of that class, as the other game knows it.</summary>
    public dynamic Create<T>(params object[] arguments) =>
        Activator.CreateInstance(LoadFromAssemblyPath(typeof(T).Assembly.Location).GetType(typeof(T).FullName!)!, arguments)!;

    protected override Assembly? Load(AssemblyName name) =>
        ours.Contains(name.Name) ? LoadFromAssemblyPath(Path.Combine(AppContext.BaseDirectory, name.Name + ".dll")) : null;
}
