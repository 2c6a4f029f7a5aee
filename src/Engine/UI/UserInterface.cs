using System.Numerics;
using Engine.Drawing;
using Engine.Input;
using Engine.UI.Panels;
using Engine.UI.Texts;

namespace Engine.UI;

/// <summary>All views of the game: what is on the screen, and what touches do to it.</summary>
public sealed class UserInterface
{
    private const int FirstShortcut = -10;
    private const float StickRest = 0.3f;
    private const float ScrollSpeed = 12;   // how fast a stick scrolls a list, in notches of the mouse wheel a second

    private readonly DisplayList list = new();
    private readonly ViewPainter painter = new();
    private readonly Touches touches;
    private readonly List<Shortcut> shortcuts = [];
    private readonly List<Enum> takenKeys = [];
    private readonly ShortcutSigns signs;
    private readonly InputDevices input;
    private int shortcutCount;
    private Vector2 lastMouse;
    private float mouseRest;
    private Control? pointed;

    internal UserInterface(InputDevices input)
    {
        this.input = input;
        touches = new Touches(this);
        Panels = new PanelLayer(input);
        Focus = new Focus(this, touches, input);
        signs = new ShortcutSigns(touches, input);
        input.PointerStepped += OnPointer;
    }

    /// <summary>Finds the text for a key in the current language; null keeps the words of the layout.</summary>
    public Func<string, string?>? FindText { get; set; }

    /// <summary>Raised after a control was clicked and has done its work.</summary>
    public event Action? Clicked;

    /// <summary>Raised after all labels have changed their language.</summary>
    public event Action? TextsChanged;

    /// <summary>Raised when a button was clicked that no code handles.</summary>
    public event Action? Unheard;

    /// <summary>Raised when a key was let go too early that has to be held, because its press costs something.</summary>
    public event Action? LetGoEarly;

    /// <summary>The control that keys and game pad would press.</summary>
    public Focus Focus { get; }

    /// <summary>The direction in which the player steers. Zero while a view covers the steered component, because the keys then move the focus.</summary>
    public Vector2 Steering => input.Steering is var wanted && wanted != Vector2.Zero && Focus.LetsSteer() ? wanted : Vector2.Zero;

    public bool IsMouseOverControl => pointed is { IsLive: true, IsInteractable: true };

    /// <summary>Set by code that finds something in the world, behind the views, that a click would reach.</summary>
    public bool IsMouseOverPlace { get; set; }

    /// <summary>
    /// True when the player wants to leave the current view, by Escape or the right button of the game pad, and no shortcut has used that press.
    /// </summary>
    public bool WentBack => !IsWriting && (IsEscape || (input.Pad.WentDown(PadButton.East) && !takenKeys.Contains(PadButton.East)));

    /// <summary>True when the player wants to pause, by Escape or the menu button of the game pad, and no shortcut has used that press.</summary>
    public bool WentToMenu => !IsWriting && (IsEscape || (input.Pad.WentDown(PadButton.Menu) && !takenKeys.Contains(PadButton.Menu)));

    private bool IsEscape => input.Keys.WentDown(Key.Escape) && !takenKeys.Contains(Key.Escape);

    /// <summary>Whether the keyboard belongs to a panel for testers, so that keys have no other effect.</summary>
    internal bool IsWriting => Panels.HasKeyboard || Panels.HasQuestion;

    internal int LanguageVersion { get; private set; }

    internal PanelLayer Panels { get; }

    internal Arranger Arranger { get; } = new();

    internal List<Canvas> Canvases { get; } = [];

    internal void TellClicked()
    {
        Focus.NoteClick();
        Clicked?.Invoke();
    }

    internal void TellUnheard() => Unheard?.Invoke();

    internal void TellLetGoEarly() => LetGoEarly?.Invoke();

    internal void FitScreen()
    {
        for (var i = 0; i < Canvases.Count; i++)
            Canvases[i].FitScreen();
    }

    /// <summary>Updates all labels. To be called after the language has changed.</summary>
    public void RefreshTexts()
    {
        LanguageVersion++;
        foreach (var canvas in Canvases)
        {
            foreach (var text in canvas.Entity.GetAllInChildren<Text>())
                text.FollowLanguage();
        }
        TextsChanged?.Invoke();
    }

    /// <summary>True when a press at this point belongs to a view and not to the world behind it.</summary>
    public bool IsOver(Vector2 screenPoint)
    {
        if (Panels.Holds(screenPoint))
            return true;
        touches.Find(screenPoint, out var isTaken);
        return isTaken;
    }

    public Entity? FindAt(Vector2 screenPoint) => touches.Find(screenPoint, out _);

    public bool CanReach(Entity thing, Vector2 screenPoint) => touches.CanReach(thing, screenPoint);

    /// <summary>The place where a panel for testers shows this text; null when none does. For tests.</summary>
    public Vector2? FindInPanels(string text) => Panels.Find(text);

    /// <summary>Lists the texts on the screen that players cannot read properly. For tools and tests.</summary>
    public IReadOnlyList<string> FindBadTexts() =>
        new TextCheck(RefreshList()).Run(new Rect(0, 0, Runtime.Current.Screen.Width, Runtime.Current.Screen.Height));

    internal void RunInput(float seconds)
    {
        if (input.Wheel != Vector2.Zero && Panels.Holds(input.Primary.Position))
            Panels.TurnWheel(input.Primary.Position, input.Wheel);
        else if (input.Wheel != Vector2.Zero)
            touches.TurnWheel(input.Primary.Position, input.Wheel);
        else if (input.LastUsed == InputDevice.Pad && input.RightStick.LengthSquared() > StickRest * StickRest)
            touches.TurnWheel(FindStickPlace(), input.RightStick * seconds * ScrollSpeed);
        FollowMouse(seconds);
        takenKeys.Clear();
        if (IsWriting)
            return;
        for (var i = shortcuts.Count - 1; i >= 0 && i < shortcuts.Count; i--)   // shortcuts in the view that has opened last come first
            shortcuts[i].Run(input, touches, takenKeys, seconds);
        Focus.Run(seconds, takenKeys);
    }

    // Where a stick scrolls: in the middle of the list that has the focus, as the chosen control itself leaves the list on the way.
    private Vector2 FindStickPlace() => Focus.Current is { } focus && focus.Exists()
        ? (focus.Entity.GetInParents<ScrollView>()?.Viewport ?? focus).ScreenBox.Center
        : Runtime.Current.Screen.Size / 2;

    private void OnPointer(Pointer pointer, PointerStep step)
    {
        if (step == PointerStep.Press && Panels.Holds(pointer.Position))
            Panels.Press(pointer.Position);
        else
            touches.OnPointer(pointer, step);
    }

    // Runs also while the mouse does not move, because views may open or close below it.
    private void FollowMouse(float seconds)
    {
        const float RestSec = 0.1f;
        var mouse = input.Pointers[0];
        mouseRest += seconds;
        if (mouse.Position == lastMouse && !mouse.WentUp && mouseRest < RestSec)
            return;
        mouseRest = 0;
        lastMouse = mouse.Position;
        pointed = touches.Find(lastMouse, out _)?.Get<Control>();
    }

    internal void Add(Shortcut shortcut)
    {
        shortcuts.Add(shortcut);
        if (shortcut.Pointer == 0)
            shortcut.Pointer = FirstShortcut - shortcutCount++;
    }

    internal void Remove(Shortcut shortcut)
    {
        shortcuts.Remove(shortcut);
        touches.CancelKey(shortcut.Pointer);
    }

    /// <summary>
    /// Arranges and draws a view that is enabled only for this moment and never shown. Drawing a view for the first time takes long; after this, the player
    /// does not have to wait for it.
    /// </summary>
    public void TryOut(Canvas view)
    {
        Arranger.Run();
        Runtime.Current.Painter.DrawUnseen(batch =>
        {
            list.Build([view]);
            painter.Draw(list, batch);   // first the way the view looks while it moves
            painter.Draw(list, batch);   // then as it looks at rest, when its letters are drawn more exactly
        });
    }

    /// <summary>Arranges all layouts, once a frame.</summary>
    internal void Arrange(float seconds)
    {
        Arranger.Run();
        Panels.Run(seconds);
    }

    internal void Draw(Batch batch)
    {
        painter.Draw(RefreshList(), batch, input.LastUsed == InputDevice.Mouse && IsMouseOverControl ? Highlight.FindFace(pointed!) : null);
        signs.Draw(batch, shortcuts, Focus.Tabs);
        Focus.Draw(batch);
        Panels.Draw(batch);
    }

    internal DisplayList RefreshList()
    {
        list.Build(Canvases);
        return list;
    }
}
