using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Rooms.Guides;
using Game.UI.Rooms;

namespace Game.Rooms.Goals;

/// <summary>A place that shows a button while the hero stands there. It appears only when the room is cleared or finished.</summary>
public abstract class GoalPoint<TView> : SceneObject, IRoomSetupable, IWayOut
    where TView : UIPlaceButton
{
    public required ABone uiNode;
    public required ATrigger trigger;

    private TView? view;

    public virtual bool IsWayOut => Entity.ActiveSelf;

    protected override void Init()
    {
        trigger.Entered += Enter;
        trigger.Exited += _ => CloseView();
    }

    public Task RoomSetup()
    {
        Entity.SetActive(false);
        return Task.CompletedTask;
    }

    /// <summary>Gives the view its callbacks, just before it opens.</summary>
    protected abstract void Offer(TView shown);

    protected virtual void OnOffered(TView shown) { }

    protected void Show() => Entity.SetActive(true);

    protected void StopOffering() => trigger.Entered -= Enter;

    protected void CloseView()
    {
        view?.Close();
        view = null;
    }

    /// <summary>Carries out an action that ends the stage, without reacting to the player meanwhile.</summary>
    protected async Task WithoutInput(Func<Task> action)
    {
        CloseView();
        using (InputBlock.Begin(this))
            await action();
    }

    private void Enter(Collider other)
    {
        if (other.Entity.Get<APlayer>() == null || this.GetUIManager().FindObject<TView>() is not { } found)
            return;
        view = found;
        view.SetUp(uiNode);
        Offer(view);
        view.Open();
        OnOffered(view);
    }
}
