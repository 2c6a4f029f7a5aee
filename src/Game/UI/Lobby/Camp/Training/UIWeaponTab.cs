using Game.UI.Common;

namespace Game.UI.Lobby.Camp.Training;

/// <summary>The tab of a kind of guns; a mark may tell that some of them can be trained.</summary>
public sealed class UIWeaponTab : UITab
{
    private const float CheckSec = 3;

    public WeaponSubCategory category;
    public Entity? redDot;
    public bool ableRedDot;

    private double nextCheckTime;

    public WeaponSubCategory Category => category;

    protected override void Init()
    {
        base.Init();
        id = (int)category;
    }

    protected override void Tick(float deltaTime)
    {
        var now = Runtime.Current.Clock.RealTime;
        if (!ableRedDot || now < nextCheckTime)
            return;
        nextCheckTime = now + CheckSec;
        redDot?.SetActive(CanTrain());
    }

    public bool CanTrain() => UIPopupTraining.CanTrain(category);

    public void ResetRedDotTimer() => nextCheckTime = 0;
}
