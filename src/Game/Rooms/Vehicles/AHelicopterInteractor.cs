using Game.Fights.Characters.Heroes;
using Game.Play;

namespace Game.Rooms.Vehicles;

/// <summary>The place where the hero gets into the helicopter.</summary>
public sealed class AHelicopterInteractor : SceneObject
{
    public required ATrigger trigger;

    protected override void Init()
    {
        trigger.Entered += other =>
        {
            if (other.Entity.Get<APlayer>() == null)
                return;
            trigger.Entity.SetActive(false);
            this.GetMode<DungeonMode>()?.ChangePage<PageHelicopter>();
        };
    }
}
