namespace Game.UI;

/// <summary>Marks views that exist in every run from the start, so that <see cref="UIManager"/> finds them there.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class InRunAttribute : Attribute;
