using System.Numerics;
using Engine.UI;
using Game.Sound;
using Game.UI.Common;

namespace Game.UI.Start;

/// <summary>
/// Covers the change of modes and pages: a circle opens from the middle, and at the end the runner dashes off and the
/// circle closes. It moves by itself, because a mode that enters ends all tweens.
/// </summary>
public sealed class UILoading : UIObject, ILoadingView
{
    private const string RestoreKey = "RestoreAFX";
    /// <summary>So long it takes to cover the screen.</summary>
    public const float CircleSec = 0.3f;
    private const float DashSec = 0.25f;
    private const float DashWay = 2600;
    private const float DriftPerSec = 40;

    public required Mask hole;
    public required Element content;   // as large as the screen, whatever the hole shows of it
    public required Image pattern;
    public required Element runner;
    public Figure[] monsters = [];   // whom he chases, and who chases him
    public required Spinner spinner;

    private float opened;    // 0 to 1
    private float dashed;
    private bool isEnding;
    private float drift;
    private Vector3 runnerHome;

    private static Engine.Storage.Settings Stored => Runtime.Current.Settings;

    protected override void Init()
    {
        runnerHome = runner.Transform.LocalPosition;
        ViewOrder.Raise(this, ViewOrder.Loading);
        this.GetUIManager()?.SetLoadingView(this);
        Close();
    }

    protected override void Tick(float deltaTime)
    {
        // A long frame, in which something was loaded, must not swallow the movement.
        var seconds = MathF.Min(Runtime.Current.Clock.RealFrameTime, 1 / 30f);
        if (!isEnding)
            opened = MathF.Min(1, opened + (seconds / CircleSec));
        else if (dashed < 1)
            dashed = MathF.Min(1, dashed + (seconds / DashSec));
        else
            opened -= seconds / CircleSec;
        drift += seconds * DriftPerSec;
        Runtime.Current.Painter.SetCover(this, opened >= 1);
        if (opened <= 0)
            Close();
        else
            Show();
    }

    /// <param name="text">Not shown.</param>
    public void ShowLoading(string text)
    {
        Runtime.Current.Tweens.KillAll();
        if (!Stored.Has(RestoreKey) && this.GetSoundManager() is { } sounds)
        {
            Stored.SetInt(RestoreKey, sounds.IsAfxOn() ? 1 : 0);
            Stored.SaveInBackground();
            sounds.SetAfxOn(false);
        }
        (isEnding, dashed) = (false, 0);
        if (!Entity.ActiveSelf)
            opened = 0;
        Open();
        Show();
    }

    public void HideLoading()
    {
        if (Stored.Has(RestoreKey))
        {
            this.GetSoundManager()?.SetAfxOn(Stored.GetInt(RestoreKey) == 1);
            Stored.Delete(RestoreKey);
            Stored.SaveInBackground();
        }
        isEnding = true;
    }

    protected override void OnClose()
    {
        Runtime.Current.Painter.SetCover(this, false);
        ChooseMonsters();   // for the next time, when there is none to prepare their pictures
        base.OnClose();
    }

    // Those of the world where the player is.
    private void ChooseMonsters()
    {
        if (!DataBase.HasLoaded)
            return;
        var folder = DataBase.Current.GetRecord().GetRecord(RecordType.CurrentWorld, 1) == (int)WorldType.World2 ? "monster/feast/" : "monster/";
        foreach (var monster in monsters)
        {
            if (monster.Sprite is { } sprite)
                monster.Sprite = Runtime.Current.Sprites.Find(folder + sprite.Name[(sprite.Name.LastIndexOf('/') + 1)..]);
        }
    }

    private void Show()
    {
        var screen = new Vector2(Runtime.Current.Screen.Width, Runtime.Current.Screen.Height);
        var eased = 1 - ((1 - opened) * (1 - opened));
        var width = screen.Length() * eased;
        hole.Entity.Get<Element>()!.Size = new Vector2(width);
        hole.CornerRadius = width / 2;
        content.Size = screen;
        runner.Transform.LocalPosition = runnerHome + new Vector3(dashed * dashed * DashWay, 0, 0);
        var tile = pattern.Sprite?.Size ?? Vector2.One;
        pattern.Element.Size = screen + (2 * tile);
        pattern.Transform.LocalPosition = new Vector3(-(drift % tile.X), drift % tile.Y, 0);
    }
}
