namespace Engine.Drawing;

/// <summary>Changes the colours of a renderer: multiplies them by one colour, then brightens them by another.</summary>
public sealed record Material(string Name, Color Tint, Color Glow)
{
    public static readonly Material Plain = new("Plain", Color.White, Color.Clear);
}
