using System.Numerics;
using Engine.UI;
using Game.Fights.Effects;
using Game.Sound;
using Game.UI.Common;

namespace Game.UI.Start;

/// <summary>
/// Covers the change between modes and pages: a circle, in which the hero runs, grows from the middle of the screen. At the end the hero dashes off and the
/// circle shrinks. The view is animated without tweens, because a new mode ends all tweens.
/// </summary>
public sealed class UILoading : UIObject, ILoadingView
{
    /// <summary>How long the view needs to cover the screen.</summary>
    public const float CircleSec = 0.3f;
    private const float DashSec = 0.25f;
    private const float DashWay = 2600;
    private const float RunPerSec = 210;
    private const float Stride = 76;   // how far a figure runs in two steps
    private const float Hop = 16;

    // The monsters that chase the hero, one on foot and one in the air, for each area of a world.
    private static readonly (string Walker, string Flyer)[] chasers =
        [("skeleton", "ghost"), ("goblin", "bat"), ("slime", "wasp"), ("imp", "lantern-moth"), ("penguin", "ice-spirit")];

    public required Entity cover;   // catches all touches, so that a double click cannot enter a dungeon and pay for it twice
    public required Mask hole;
    public required Element content;   // the picture in the circle, which is always as large as the screen
    public required Image sky;         // the colour above the walls
    public required Image top;
    public required Image cap;
    public required Image wall;
    public required Image floor;
    public required Element runner;
    public required Figure hero;
    public Figure[] monsters = [];   // the treasure pig, which the hero chases, and the two monsters that chase the hero
    public required Spinner spinner;

    private float opened;    // how far the circle has opened, from 0 to 1
    private float dashed;
    private bool isEnding;
    private float way;
    private RoomTheme? theme;
    private Vector3 runnerHome;
    private (Figure Figure, Vector3 Home, PartPose[] Pose)[] running = [];   // the figures that are running; the last two parts of each pose are the feet

    public bool IsShown => Entity.ActiveSelf;

    private static Engine.Storage.Settings Stored => Runtime.Current.Settings;

    protected override void Init()
    {
        runnerHome = runner.Transform.LocalPosition;
        running = [.. monsters.Prepend(hero).Select(figure => (figure, figure.Transform.LocalPosition, (PartPose[])[.. figure.Pose, default, default]))];
        ViewOrder.Raise(this, ViewOrder.Loading);
        this.GetUIManager().SetLoadingView(this);
        Close();
    }

    protected override void Tick(float deltaTime)
    {
        // A frame in which something was loaded can be very long. It counts as a short one, so that the figures don't jump.
        var seconds = MathF.Min(Runtime.Current.Clock.RealFrameTime, 1 / 30f);
        var before = opened;
        if (!isEnding)
            opened = MathF.Min(1, opened + (seconds / CircleSec));
        else if (dashed < 1)
            dashed = MathF.Min(1, dashed + (seconds / DashSec));
        else
            opened -= seconds / CircleSec;
        way += seconds * RunPerSec;
        Runtime.Current.Painter.SetCover(this, opened >= 1);
        if (opened >= 1 && before < 1)
            Runtime.Current.CleanUp(isDue: true);
        if (opened <= 0)
        {
            Close();
            return;
        }
        Run();
        Show();
    }

    public void ShowLoading(string text)
    {
        Runtime.Current.Tweens.KillAll();
        if (!Stored.Has(ASoundManager.WishedAfxKey) && this.GetSoundManager() is { } sounds)
        {
            Stored.SetInt(ASoundManager.WishedAfxKey, sounds.IsAfxOn() ? 1 : 0);
            sounds.SetAfxOn(false);
        }
        ShowArea();
        (isEnding, dashed) = (false, 0);
        cover.SetActive(true);
        if (!Entity.ActiveSelf)
            opened = 0;
        Open();
        Show();
    }

    public void HideLoading()
    {
        if (Stored.Has(ASoundManager.WishedAfxKey))
        {
            this.GetSoundManager()?.SetAfxOn(Stored.GetInt(ASoundManager.WishedAfxKey) == 1);
            Stored.Delete(ASoundManager.WishedAfxKey);
        }
        isEnding = true;
        cover.SetActive(false);
    }

    protected override void OnClose()
    {
        Runtime.Current.Painter.SetCover(this, false);
        ShowArea();   // loads the pictures for the next opening now, because it must not take any time then
        base.OnClose();
    }

    // Shows the area of the current dungeon as the background behind the running hero.
    private void ShowArea()
    {
        if (!DataBase.HasLoaded)
            return;
        var record = DataBase.Current.GetRecord();
        hero.Sprite = Icons.GetIcon(DataBase.Current.Tables.FindHeroNew(DataBase.Current.SelectedHero).Illust) ?? hero.Sprite;
        var place = RunPlace.Of(record.GetRecord(RecordType.CurrentDungeon, 1));
        var wanted = DataBase.Current.IsTutorialDungeon() ? RoomTheme.OfLessons : RoomTheme.Of(place);
        if (wanted == theme)
            return;
        theme = wanted;
        sky.Color = theme.WallTop;
        top.Sprite = theme.Find("dungeon/wall-top");
        cap.Sprite = theme.Find("dungeon/wall-cap");
        wall.Sprite = theme.Find("dungeon/wall-front");
        floor.Sprite = theme.Find("dungeon/floor-1");
        var (walker, flyer) = chasers[(place.Area - 1) % chasers.Length];
        var folder = place.IsSecondWorld ? "monster/feast/" : "monster/";
        foreach (var (monster, name) in monsters.Zip(["treasure-pig", walker, flyer]))
            monster.Sprite = Runtime.Current.Sprites.Find(folder + name);
    }

    // Lets all figures hop and swing their feet, each in its own rhythm.
    private void Run()
    {
        for (var i = 0; i < running.Length; i++)
        {
            var (figure, home, pose) = running[i];
            var step = ((way / Stride) + (i * 0.37f)) * MathF.Tau;
            (pose[^2], pose[^1]) = (Foot("foot-front", step), Foot("foot-back", step + MathF.PI));
            figure.Pose = pose;
            figure.Transform.LocalPosition = home + new Vector3(0, Hop * MathF.Abs(MathF.Sin(step)), 0);
        }
    }

    private static PartPose Foot(string part, float step)
    {
        var lift = MathF.Max(0, -MathF.Sin(step));   // the foot is lifted while it swings forward
        return new PartPose(part, 12 * MathF.Cos(step), 9 * lift, -18 * lift, 1, 1);
    }

    private void Show()
    {
        var screen = Runtime.Current.Screen.Size;
        var eased = 1 - ((1 - opened) * (1 - opened));
        var width = screen.Length() * eased;
        hole.Entity.Get<Element>()!.Size = new Vector2(width);
        hole.CornerRadius = width / 2;
        content.Size = screen;
        runner.Transform.LocalPosition = runnerHome + new Vector3(dashed * dashed * DashWay, 0, 0);
        foreach (var part in (ReadOnlySpan<Image>)[top, cap, wall, floor])
        {
            var (tile, place) = (part.Sprite?.Size.X ?? 1, part.Transform.LocalPosition);
            part.Element.Size = part.Element.Size with { X = screen.X + (2 * tile) };
            part.Transform.LocalPosition = place with { X = -(way % tile) };
        }
    }
}
