using System.Numerics;
using Engine.Drawing;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Play;
using Game.Rooms.Vehicles;
using Game.Sound;
using Game.UI.Battle;
using Game.UI.Rooms;

namespace Game.Rooms.Items;

/// <summary>An item that lies on the floor until the player takes or sells it. A card tells what it is.</summary>
public sealed class APickupItem : ItemCarrier
{
    private const float DrainSpeed = 2;

    public required ABone uiNode;

    private UIPickupItem? card;   // all items share it

    public event Action<APickupItem>? OnPickup;

    public event Action<APickupItem>? OnSell;

    /// <summary>By which the stage remembers that it lies there; 0 for what is there only now.</summary>
    public int SpawnerId { get; set; }

    /// <summary>Rounds left in a weapon that was laid down.</summary>
    public int Ammo { get; set; }

    /// <summary>How many it holds when it is full.</summary>
    public int InventoryAmmo { get; set; }

    public bool HideSell { get; set; }

    /// <summary>Lies there at once; for the next set-up only.</summary>
    public bool SkipDrop { get; set; }

    /// <summary>How far above the floor it is seen, as on a pedestal; for the next set-up only.</summary>
    public float Height { get; set; }

    private HUD? Hud => this.GetUIManager().FindIfThere<HUD>();

    public override void OnAllocate()
    {
        base.OnAllocate();
        (SpawnerId, Ammo, InventoryAmmo, HideSell, SkipDrop, Height) = (0, 0, 0, false, false, 0);
        (OnPickup, OnSell) = (null, null);
    }

    public override void OnRestore()
    {
        CloseCard();
        base.OnRestore();
    }

    public APickupItem SetUp(int itemId, int amount, Vector3 from, Vector3 to)
    {
        Place(itemId, from);
        if (SkipDrop)
            Land();
        else
            Drop(to);
        if (Visual != null)
            Visual.Transform.LocalPosition = new Vector3(0, Height, 0);
        Entity.GetOrAdd<SortingGroup>().Enabled = Height > 0;   // it stands where the pedestal does, not behind it
        (SkipDrop, Height) = (false, 0);
        return this;
    }

    public void Pickup()
    {
        CloseCard();
        OnPickup?.Invoke(this);
    }

    /// <summary>The player has it now. What does not fit is left where it lies.</summary>
    public void Leave()
    {
        FindRecord(SpawnerId).ClearItem();
        Visual?.PlayPickupSound();
        Visual?.PlayPickupEffect(Transform.Position);
        ADungeonSound.Instance?.PlayGetItem();
        this.Restore();
    }

    public void Sell()
    {
        FindRecord(SpawnerId).ClearItem();
        Visual?.PlaySellSound();
        CloseCard();
        OnSell?.Invoke(this);
    }

    protected override void OnLanded()
    {
        if (this.GetMode<DungeonMode>()?.GetCurrentPage() is PageHelicopter page)
            Drain(page).Forget();
        else
            circleCollider.Enabled = true;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (other.Entity.Get<APlayer>() == null)
            return;
        if (rowItem.ItemType == ItemType.MovingWeapon && DataBase.Current.GetDungeon().GetHero().GetMovingWeapon().IsEmpty())
        {
            OnPickup?.Invoke(this);
            return;
        }
        if (Hud?.AllocatePickupItem() is not { } shown)
            return;
        card = shown;
        card.SetUp(rowItem.Id, Ammo, InventoryAmmo, uiNode);
        if (HideSell)
            card.HideSell();
        card.OnPickup += Pickup;
        card.OnSell += Sell;
    }

    // Whoever stands on two items and leaves the one with the card is still on the other.
    protected override void OnTriggerStay(Collider other)
    {
        if (Hud?.pickupItemPrefab?.IsShown == false)
            OnTriggerEnter(other);
    }

    protected override void OnTriggerExit(Collider other) => CloseCard();

    private void CloseCard()
    {
        if (card.Exists() && card.IsShownAt(uiNode))
            Hud?.ReleasePickupItem(card);
        card = null;
    }

    // Nobody can reach down to it from the air.
    private async Task Drain(PageHelicopter page)
    {
        var start = Transform.Position;
        for (var t = 0f; t < 1; await Wait.NextFrame(GetCancellationToken()))
        {
            t = MathF.Min(1, t + (DrainSpeed * Runtime.Current.Clock.FrameTime));
            Transform.Position = Vector3.Lerp(start, page.HelicopterPosition, t);
        }
        OnPickup?.Invoke(this);
        if (IsActive())
            Transform.Position = start;
    }
}
