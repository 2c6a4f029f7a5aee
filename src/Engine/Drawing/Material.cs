namespace Engine.Drawing;

/// <summary>How a renderer's colours are changed: multiplied by one colour, then brightened by another.</summary>
public sealed record Material(string Name, Color Tint, Color Glow)
{
    public static readonly Material Plain = new("Plain", Color.White, Color.Clear);
}
