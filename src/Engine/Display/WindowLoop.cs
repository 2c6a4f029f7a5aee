using Engine.Drawing;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Engine.Display;

/// <summary>The part of <see cref="Window"/> that MonoGame runs.</summary>
internal sealed class WindowLoop : Game
{
    private static readonly TimeSpan longestHitch = TimeSpan.FromSeconds(3);   // a longer gap between two frames means that the computer has slept

    private readonly Runtime runtime;
    private readonly WindowOptions options;
    private readonly FirstPicture firstPicture;
    private readonly WindowPlace place;
    private WindowInput? input;
    private GraphicsCard? card;
    private Cursor? cursor;
    private FramePacer? pacer;
    private DateTime lastFrame = DateTime.MaxValue;
    private int pictures;
    private int opened;

    public WindowLoop(Runtime runtime, WindowOptions options, FirstPicture firstPicture, WindowPlace place)
    {
        (this.runtime, this.options, this.firstPicture, this.place) = (runtime, options, firstPicture, place);
        var (width, height) = FindSize();
        firstPicture.SetSize(width, height);
        _ = new GraphicsDeviceManager(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredBackBufferWidth = width,
            PreferredBackBufferHeight = height,
            PreferredDepthStencilFormat = DepthFormat.None,
            SynchronizeWithVerticalRetrace = options.WaitsForDisplay,
        };
        IsFixedTimeStep = false;
        InactiveSleepTime = TimeSpan.Zero;
        IsMouseVisible = true;
        Window.Title = options.Title;
        Window.AllowUserResizing = true;
    }

    public required Action FrameShown { get; init; }

    public bool HasCard => card != null;

    public Pixels Read()
    {
        var (width, height) = (GraphicsDevice.PresentationParameters.BackBufferWidth, GraphicsDevice.PresentationParameters.BackBufferHeight);
        var bytes = new byte[width * height * 4];
        GraphicsDevice.GetBackBufferData(bytes);
        return new Pixels(width, height, bytes);
    }

    protected override void LoadContent()
    {
        card = new GraphicsCard(GraphicsDevice, runtime.Background);
        card.WarmUp();
        place.Open(Window.Handle);
        // The window gets its final size only with the first frame. That frame is left empty, or the player would see a corner of the picture.
        GraphicsDevice.Clear(Microsoft.Xna.Framework.Color.Black);
        GraphicsDevice.Present();
        firstPicture.Wait();
        runtime.Painter.Atlas.Stock = card.Pages;
        input = new WindowInput(runtime);
    }

    protected override void Update(GameTime gameTime)
    {
        pacer?.Wait(isResting: runtime.Input.IsAbandoned && !runtime.Painter.IsCovered);
        var (width, height) = (GraphicsDevice.PresentationParameters.BackBufferWidth, GraphicsDevice.PresentationParameters.BackBufferHeight);
        runtime.Screen.SetWindow(width, height);
        runtime.Painter.Atlas.FitTo(width, height);
        input!.Read(Window.ClientBounds.Width, Window.ClientBounds.Height, IsActive);
        // The focus is read in each frame, because an event during the first picture would be missed. After the computer has slept, the player counts as
        // having been away.
        runtime.Application.SetFocus(!HasSlept() && IsActive);
        runtime.Application.SetPaused(input.IsMinimised);
        place.Follow();
        runtime.RunFrame(options.FrameSeconds ?? gameTime.ElapsedGameTime.TotalSeconds);
        OpenRest();
        if (runtime.Application.WantsToQuit && runtime.Application.IsReadyToEnd())
            Exit();
    }

    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        base.OnExiting(sender, args);
        if (runtime.Application.IsReadyToEnd())
        {
            place.Look();
            runtime.Application.End();
            return;
        }
        args.Cancel = true;   // closing is delayed until the game has saved and uploaded
        runtime.Application.Quit();
    }

    private bool HasSlept()
    {
        var (now, before) = (runtime.Clock.UtcNow, lastFrame);
        lastFrame = now;
        return now - before > longestHitch;
    }

    // A minimised window is not drawn, which also keeps the computer's fan quiet.
    protected override bool BeginDraw() => !runtime.Application.IsPaused && base.BeginDraw();

    protected override void Draw(GameTime gameTime)
    {
        runtime.Painter.Paint();
        card!.Show(runtime.Painter);
        if (opened > 3)
            card.Pages.Fill(isSeen: !runtime.Painter.IsCovered);   // blank pages for new sprites can wait until cursor, icon and sound are there
        runtime.Times.Mark(FramePart.Card);
        pictures++;
        FrameShown();
        if (pictures == 1 && options.WaitsForDisplay)
            pacer = new FramePacer(Window.Handle);
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            input?.Dispose();
            card?.Dispose();
            cursor?.Dispose();
        }
        base.Dispose(disposing);
    }

    // Cursor, icon and sound take a while to open. So they come after the first picture, and one in each frame.
    private void OpenRest()
    {
        var next = opened < pictures ? ++opened : 0;   // one thing per picture drawn, so nothing is opened while the window is minimised
        if (next == 1)
            cursor = new Cursor(runtime, GraphicsDevice);
        else if (next == 2 && runtime.Sprites.Find(options.Icon) is { } icon)
            WindowIcon.Show(icon, Window.Handle, runtime.Background).Forget();
        else if (next == 3 && options.HasSound)
            runtime.Sound.OpenDevice();
        if (cursor == null)
            return;
        cursor.Follow();
        IsMouseVisible = cursor.IsVisible;
    }

    private (int Width, int Height) FindSize()
    {
        if (options is { Width: > 0, Height: > 0 })
            return (options.Width, options.Height);
        if (place.PictureSize is { Width: > 0, Height: > 0 } last)
            return (last.Width, last.Height);
        // The largest 16:9 window that leaves room for the title bar and the taskbar.
        var display = GraphicsAdapter.DefaultAdapter.CurrentDisplayMode;
        var scale = Math.Min(display.Width / 16f, display.Height / 9f) * 0.85f;
        return ((int)(16 * scale), (int)(9 * scale));
    }
}
