using Engine.UI;
using Game.Play;
using Game.UI.Items;

namespace Game.UI.Lobby.Camp.Bubbles;

/// <summary>The bubble above a hero in the camp who has found an item for the player.</summary>
public sealed class UIBubbleBaseCampHero : UIBubble
{
    private const int FlyingIcons = 10;

    public required Button button;
    public required UIItem item;
    public int reward = 100;

    protected override void Init() => button.Clicked += Take;

    protected override void Refresh()
    {
        base.Refresh();
        item.SetUp(ItemIds.Scrap, reward);
        item.SetButtonEnabled(false);   // its own button shows details; a tap must reach the bubble, which hands out the item
    }

    private void Take()
    {
        this.GetMode<LobbyMode>()?.ClaimCampFind(reward);
        this.GetUIManager().FindObject<UIAcquireItem>()?.Play(item.Transform.Position, ItemIds.Scrap, FlyingIcons);
        Close();
    }
}
