namespace Engine.UI.Layouts;

/// <summary>What a line inherits from those above it.</summary>
/// <param name="Scope">The view that its names belong to.</param>
/// <param name="Toggle">The toggle whose state decides over <c>state=on</c> and <c>state=off</c>.</param>
/// <param name="IsOn">That state at the beginning.</param>
/// <param name="IsScrolled">Lists grow with their cells.</param>
internal readonly record struct LineContext(ViewScope? Scope, Toggle? Toggle, bool IsOn, bool IsScrolled);
