using System.Numerics;
using Game.UI.Lobby.World;

namespace AutoPlayer;

/// <summary>Takes the rewards for stars that the map shows.</summary>
internal sealed class Collector : Errand
{
    public override string Name => "collects";

    public override bool HasWork => FindStep() != null;

    public override Vector2? FindStep()
    {
        if (!IsOnMap || Manager.HasOpenPopup())
            return null;
        foreach (var reward in Runtime.Current.Scenes.FindAll<UIStarReward>())
        {
            if (reward.redDot.ActiveInHierarchy && Views.PlaceOf(reward.button) is { } place)
                return place;
        }
        return null;
    }
}
