using Engine.Physics;
using Game.Fights.Characters.Heroes;

namespace Game.Rooms.Guides;

/// <summary>When the room is over, an arrow leads the hero to this place, and from here to the places that are its children.</summary>
public sealed class ATriggerIndicatorTarget : SceneObject, IRoomClearListener, IRoomFinishListener
{
    private const float WaitSec = 1;

    public string indicatorPath = "Indicator/Indicator";
    public bool activeFinish;   // whether the arrow appears when the doors open instead of when the fight is over

    private List<AIndicatorTarget> targets = [];
    private AIndicator? indicator;
    private Collider? area;
    private bool isReached;
    private bool canActivate = true;

    /// <summary>Whether its arrow leads the hero here now.</summary>
    public bool IsPointing => !isReached && indicator.Exists();

    protected override void Init()
    {
        targets = Entity.GetAllInChildren<AIndicatorTarget>();
        area = Entity.Get<Collider>();
    }

    protected override void Tick(float deltaTime)
    {
        if (IsPointing)
            indicator!.PointAt(this);
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (isReached || !indicator.Exists() || other.Entity.Get<APlayer>() == null)
            return;
        isReached = true;
        indicator.Entity.SetActive(false);
        area?.Enabled = false;
        foreach (var target in targets)
            target.SetIndicatorActive(true);
    }

    public void OnRoomClear()
    {
        if (!activeFinish)
            ActiveIndicator().Forget();
    }

    public void OnRoomFinish()
    {
        if (activeFinish)
            ActiveIndicator().Forget();
    }

    /// <summary>Shows the arrow, at most once.</summary>
    public async Task ActiveIndicator()
    {
        if (!canActivate)
            return;
        canActivate = false;
        indicator = this.Take<AIndicator>(indicatorPath);
        indicator?.Entity.SetActive(false);
        await Wait.Seconds(WaitSec, GetCancellationToken());
        if (indicator.Exists())
            indicator.Join(this);
    }
}
