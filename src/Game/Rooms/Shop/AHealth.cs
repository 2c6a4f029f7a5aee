using Engine.Animation;
using Engine.Physics;
using Game.Fights;
using Game.Fights.Characters;
using Game.Play;
using Game.Sound;
using Game.UI.Rooms;

namespace Game.Rooms.Shop;

/// <summary>A station in a cleared room that heals half of the hero's health, once. Using it finishes the room.</summary>
public sealed class AHealth : SceneObject, IRoomStartListener, IRoomClearListener, IRoomFinishListener
{
    private const float HealedPart = 0.5f;

    public required ABone uiNode;
    public required Collider collider;
    public required Animator animator;
    public AAfxSound? healSound;

    private UIHealth? healthUi;

    protected override void Init() => collider.Enabled = false;

    public void OnRoomStart() => collider.Enabled = false;

    public void OnRoomClear() => collider.Enabled = true;

    public void OnRoomFinish()
    {
        collider.Enabled = false;
        animator.SetTrigger("Active");
    }

    public void Heal()
    {
        healSound?.PlaySound(true);
        if (this.GetPlayer() is { } hero)
            hero.AddShield(hero.Heal(HealedPart));
        ADungeonSound.Instance?.PlayPotion();
        this.GetMode<DungeonMode>()?.FinishRoom();
        CloseView();
    }

    protected override void OnTriggerEnter(Collider other)
    {
        healthUi = this.GetUIManager().FindObject<UIHealth>();
        if (healthUi == null)
            return;
        healthUi.SetUp(uiNode);
        healthUi.OnSelectHealth = Heal;
        healthUi.Open();
    }

    protected override void OnTriggerExit(Collider other) => CloseView();

    private void CloseView()
    {
        healthUi?.Close();
        healthUi = null;
    }
}
