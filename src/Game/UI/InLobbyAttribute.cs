namespace Game.UI;

/// <summary>The lobby has this view ready, so that <see cref="UIManager"/> finds it there.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class InLobbyAttribute : Attribute;
