namespace Game.UI;

/// <summary>Every run has this view ready, so that <see cref="UIManager"/> finds it there.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class InRunAttribute : Attribute;
