using System.Numerics;
using Engine.Drawing;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Effects;
using Game.Play;
using Game.Rooms.Vehicles;
using Game.Sound;
using Game.UI.Battle;
using Game.UI.Rooms;

namespace Game.Rooms.Items;

/// <summary>An item on the floor that the player can take or sell. A card describes it.</summary>
public sealed class APickupItem : ItemCarrier
{
    private const float DrainSpeed = 2;

    private const float LightPerGrade = 0.11f;   // by how much the light on the floor grows with each grade
    private const float LightStrength = 0.17f;

    public required ABone uiNode;
    public required SpriteRenderer light;   // shines on the floor around the item in the colour of its grade

    private UIPickupItem? card;   // the card that describes an item; all items share it

    public event Action<APickupItem>? OnPickup;

    public event Action<APickupItem>? OnSell;

    /// <summary>The id under which the stage remembers the item; 0 for items that are not remembered.</summary>
    public int SpawnerId { get; set; }

    /// <summary>The shots left in a weapon that the hero has laid down.</summary>
    public int Ammo { get; set; }

    public int InventoryAmmo { get; set; }

    public bool HideSell { get; set; }

    /// <summary>Whether the item lies on the floor at once instead of jumping out. Applies only to the next set-up.</summary>
    public bool SkipDrop { get; set; }

    /// <summary>The height of the item above the floor, as on a pedestal. Applies only to the next set-up.</summary>
    public float Height { get; set; }

    private HUD? Hud => this.GetUIManager().FindIfThere<HUD>();

    public override void OnAllocate()
    {
        base.OnAllocate();
        (SpawnerId, Ammo, InventoryAmmo, HideSell, SkipDrop, Height) = (0, 0, 0, false, false, 0);
        (OnPickup, OnSell) = (null, null);
        light.Entity.SetActive(false);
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
        Visual?.Transform.LocalPosition = new Vector3(0, Height, 0);
        Entity.GetOrAdd<SortingGroup>().Enabled = Height > 0;   // drawn as if it stood at the foot of its pedestal, not behind it
        (SkipDrop, Height) = (false, 0);
        return this;
    }

    public void Pickup()
    {
        CloseCard();
        OnPickup?.Invoke(this);
    }

    /// <summary>Called when the player has taken the item. What does not fit stays on the floor.</summary>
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
        AEffect.ShowGrade(this, rowItem.ItemGrade, Transform.Position);   // shows what lies there before the hero stands on it
        ShowLight(rowItem.ItemGrade);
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

    // If the hero stands on two items and leaves the one whose card is open, the other one shows its card.
    protected override void OnTriggerStay(Collider other)
    {
        if (Hud?.pickupItemPrefab?.IsShown == false)
            OnTriggerEnter(other);
    }

    protected override void OnTriggerExit(Collider other) => CloseCard();

    // The better the item, the larger and brighter its light. The usual ones have none.
    private void ShowLight(ItemGrade grade)
    {
        light.Entity.SetActive(grade >= ItemGrade.B);
        light.Transform.LocalScale = new Vector3(LightPerGrade * (int)grade);
        light.Color = (Materials.Current.FindGrade(grade)?.color ?? Color.White) with { A = LightStrength * ((int)grade - 1) };
    }

    private void CloseCard()
    {
        if (card.Exists() && card.IsShownAt(uiNode))
            Hud?.ReleasePickupItem(card);
        card = null;
    }

    // Pulls the item up to the helicopter, from which the hero cannot reach the floor.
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
