namespace Engine.UI.Layouts;

/// <summary>What a line of a layout file inherits from the lines that contain it.</summary>
/// <param name="Scope">the view that the line's names belong to</param>
/// <param name="Toggle">the toggle whose state shows or hides elements with <c>state=on</c> and <c>state=off</c></param>
/// <param name="IsOn">the state of that toggle at the beginning</param>
/// <param name="IsScrolled">whether lists grow with their cells</param>
internal readonly record struct LineContext(ViewScope? Scope, Toggle? Toggle, bool IsOn, bool IsScrolled);
