using System.Numerics;
using Engine.Drawing;
using Engine.Input;

namespace Engine.UI;

/// <summary>All views of the game together: what is on the screen, and what touches do to it.</summary>
public sealed class UserInterface
{
    private readonly DisplayList list = new();
    private readonly ViewPainter painter = new();
    private readonly Touches touches;
    private readonly InputDevices input;

    internal UserInterface(InputDevices input)
    {
        this.input = input;
        touches = new Touches(this);
        input.PointerStepped += touches.OnPointer;
    }

    /// <summary>Finds the text of a key in the present language; null keeps the words of the layout.</summary>
    public Func<string, string?>? FindText { get; set; }

    internal int LanguageVersion { get; private set; }

    internal Arranger Arranger { get; } = new();

    internal List<Canvas> Canvases { get; } = [];

    /// <summary>Call it after the language has changed: every label takes its new words.</summary>
    public void RefreshTexts()
    {
        LanguageVersion++;
        foreach (var canvas in Canvases)
        {
            foreach (var text in canvas.Entity.GetAllInChildren<Text>())
                text.FollowLanguage();
        }
    }

    /// <summary>True where a press belongs to a view and not to the world behind it.</summary>
    public bool IsOver(Vector2 screenPoint)
    {
        touches.Find(screenPoint, out var isTaken);
        return isTaken;
    }

    /// <summary>What a press at this place would reach.</summary>
    public Entity? FindAt(Vector2 screenPoint) => touches.Find(screenPoint, out _);

    internal void RunInput()
    {
        if (input.Wheel != Vector2.Zero)
            touches.TurnWheel(input.Primary.Position, input.Wheel);
    }

    /// <summary>The layout step of a frame.</summary>
    internal void Arrange() => Arranger.Run();

    internal void Draw(Batch batch) => painter.Draw(RefreshList(), batch);

    internal DisplayList RefreshList()
    {
        list.Build(Canvases);
        return list;
    }
}
