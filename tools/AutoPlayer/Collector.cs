using System.Numerics;
using Game.UI.Lobby.World;
using Game.UI.Pages;

namespace AutoPlayer;

/// <summary>Takes the rewards for stars that the map shows.</summary>
internal sealed class Collector(Runtime runtime) : IErrand
{
    private readonly Views views = new(runtime);

    public string Name => "collects";

    public bool HasWork => FindStep() != null;

    public Vector2? FindStep()
    {
        if (Framework.GetInstance().GetCurrentMode()?.GetCurrentPage() is not PageWorldMap { IsMoving: false } || Framework.GetInstance().GetUIManager().HasOpenPopup())
            return null;
        foreach (var reward in runtime.Scenes.FindAll<UIStarReward>())
        {
            if (reward.redDot.ActiveInHierarchy && views.PlaceOf(reward.button) is { } place)
                return place;
        }
        return null;
    }
}
