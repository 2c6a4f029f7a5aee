using Game.Cameras;
using Game.Fights.Characters.Monsters;
using Game.Play;
using Game.Rooms.Doors;
using Game.Rooms.Guides;
using Game.UI.Common;

namespace GalleryProgram.Tours;

/// <summary>Finds moments in which a player who stands still in a run sees nothing that tells him what to do next.</summary>
internal sealed class Guidance(Runtime runtime)
{
    private const double PatienceSec = 7;
    private const float Edge = 0.02f;   // the part of the screen at each side in which nothing counts as seen

    private double lostSec;

    /// <summary>To be called in each frame in which the player stands still. Returns true once for each moment without a hint.</summary>
    public bool IsLost(double frameSeconds)
    {
        var before = lostSec;
        lostSec = Framework.GetInstance()?.GetCurrentMode() is DungeonMode run && !ShowsSomething(run) ? lostSec + frameSeconds : 0;
        return before < PatienceSec && lostSec >= PatienceSec;
    }

    private bool ShowsSomething(DungeonMode run)
    {
        var views = run.GetUIManager();
        return views.HasOpenPopup() || run.GetCurrentPage() is not Game.UI.Pages.PageDungeon
            || views.FindIfThere<UITutorial>()?.IsTutorialShowing() == true || views.FindIfThere<UIBlocking>() is { Entity.ActiveInHierarchy: true }
            || Sees<AIndicator>(static _ => true) || Sees<AMonster>(static monster => monster.IsFighting()) || Sees<ADoor>(static door => door.IsOpen)
            || Sees<SceneObject>(static thing => thing is IWayOut { IsWayOut: true });
    }

    private bool Sees<T>(Func<T, bool> counts)
        where T : SceneObject
    {
        foreach (var one in runtime.Scenes.FindAll<T>())
        {
            if (one.Entity.ActiveInHierarchy && counts(one) && one.GetGameCamera()?.IsInView(one.Transform.Position, Edge, Edge, Edge, Edge) == true)
                return true;
        }
        return false;
    }
}
