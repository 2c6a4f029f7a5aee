using Game.UI.Common;

namespace Game.UI.Weapons;

/// <summary>The tab for one kind of gun. A mark shows that the player can train some of these guns, and another that it is best to begin there.</summary>
public sealed class UIWeaponTab : UITab
{
    private const float CheckSec = 3;

    public WeaponSubCategory category;
    public Entity? redDot;
    public Entity? best;
    public bool ableRedDot;

    private Pace check;

    public WeaponSubCategory Category => category;

    protected override void Init()
    {
        base.Init();
        id = (int)category;
    }

    protected override void Tick(float deltaTime)
    {
        if (!ableRedDot || !check.IsDue(CheckSec))
            return;
        redDot?.SetActive(CanTrain());
        best?.SetActive(DataBase.HasLoaded && CampTasks.FindBestTraining()?.Kind == category);
    }

    public bool CanTrain() => DataBase.HasLoaded && CampTasks.CanTrain(category);

    public void ResetRedDotTimer() => check.Hurry();
}
