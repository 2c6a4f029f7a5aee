using System.Numerics;
using Engine.Drawing;
using Engine.Physics;
using Engine.UI;
using Game.Cameras;
using Game.Fights.Characters;
using Game.UI.Rooms;

namespace Game.UI.Battle;

/// <summary>
/// Makes the panels of the battle screen transparent while a fighter, or the hero's next goal, is behind them. Panels behind the title of a boss disappear,
/// because they would shine through it.
/// </summary>
internal sealed class PanelVeil(SceneObject screen, CanvasGroup[] panels)
{
    private const float Faded = 0.33f;
    private const float PerSecond = 4;
    private const double LookSec = 0.1;
    private const float Width = 0.9f;    // the least size of a fighter, in units of the world
    private const float Height = 1.5f;
    private const float Below = 0.5f;    // room below the feet, for the shadow and the hero's magazine
    private const float GoalWidth = 2;
    private const float GoalHeight = 2.5f;

    private readonly List<Collider> figures = [];
    private readonly bool[] isNeeded = new bool[panels.Length];   // for each panel, whether a fighter or the hero's goal is behind it
    private readonly bool[] isCovered = new bool[panels.Length];
    private double nextLook;

    public SceneObject? Goal { get; set; }

    public void Tick(float deltaTime)
    {
        var now = Runtime.Current.Clock.GameTime;
        if (now >= nextLook)
        {
            nextLook = now + LookSec;
            Look();
        }
        for (var i = 0; i < panels.Length; i++)
        {
            var (opacity, wanted) = (panels[i].Opacity, isCovered[i] ? 0 : isNeeded[i] ? Faded : 1);
            panels[i].Opacity = opacity + Math.Clamp(wanted - opacity, -PerSecond * deltaTime, PerSecond * deltaTime);
        }
    }

    private void Look()
    {
        Rect? title = screen.GetUIManager().FindIfThere<UIBossTitle>() is { Entity.ActiveInHierarchy: true } shown ? shown.plate.ScreenBox : null;
        for (var i = 0; i < panels.Length; i++)
            (isNeeded[i], isCovered[i]) = (false, title?.Overlaps(panels[i].Entity.Get<Element>()!.ScreenBox) == true);
        if (screen.GetGameCamera()?.GetViewCamera() is not { } camera)
            return;
        var view = camera.View;
        figures.Clear();
        Runtime.Current.Physics.OverlapCircle(view.Center, view.Size.Length() / 2, CollisionLayers.CharacterMask, figures);
        foreach (var figure in figures)
        {
            var feet = figure.Transform.Position;
            var head = figure.Entity.Get<ACharacter>()?.GetBone(BoneType.Head)?.Transform.Position ?? feet;
            var size = MathF.Max(1, (head.Y - feet.Y) / Height);   // bosses are larger than all others
            Uncover(camera, feet - new Vector3(0, Below, 0), Width * size, (Height * size) + Below);
        }
        if (Goal.Exists())
            Uncover(camera, Goal.Transform.Position, GoalWidth, GoalHeight);
        // A panel with a lesson and the clock stay visible, as the player has to read them.
        for (var i = 0; i < panels.Length; i++)
            isNeeded[i] &= panels[i].Entity.GetInChildren<Guide>() == null && panels[i].Entity.Get<UITimer>() == null;
    }

    private void Uncover(Camera camera, Vector3 feet, float width, float height)
    {
        var box = Rect.FromCorners(camera.WorldToScreen(feet - new Vector3(width / 2, 0, 0)), camera.WorldToScreen(feet + new Vector3(width / 2, height, 0)));
        for (var i = 0; i < panels.Length; i++)
            isNeeded[i] |= panels[i].Entity.Get<Element>()!.ScreenBox.Overlaps(box);
    }
}
