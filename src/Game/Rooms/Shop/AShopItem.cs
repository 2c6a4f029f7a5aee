using System.Numerics;
using Engine.Drawing;
using Engine.Physics;
using Game.Fights;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Effects;
using Game.Play;
using Game.Sound;
using Game.UI.Battle;
using Game.UI.Rooms;

namespace Game.Rooms.Shop;

public sealed class AShopItem : SceneObject
{
    public const float CoinWidth = 0.22f;

    public required ABone uiNode;
    public required TextRenderer buyPriceText;
    public required Entity coin;              // the sign in front of the price
    public required TextRenderer countText;   // the number of items beside the picture, when several are sold at once
    public float height;   // the height of the item above the stall

    private RowShop rowShop;
    private AItem? visual;
    private UIShopItem? card;
    private int displayId;

    private HUD? Hud => this.GetUIManager().FindIfThere<HUD>();

    public override void OnRestore()
    {
        CloseCard();
        visual.Restore();
        visual = null;
        base.OnRestore();
    }

    protected override void Release()
    {
        CloseCard();
        base.Release();
    }

    public void SetUp(int display, int shopId, int itemId, Vector3 position)
    {
        var tables = this.GetTableStore();
        displayId = display;
        rowShop = tables.FindShop(shopId, itemId);
        var rowItem = tables.FindItem(itemId);
        buyPriceText.Text = $"{GetPrice()}";
        countText.Text = rowShop.Amount == 1 ? "" : $"×{rowShop.Amount}";
        // Centres the coin and the price together.
        buyPriceText.Transform.LocalPosition = buyPriceText.Transform.LocalPosition with { X = CoinWidth / 2 };
        coin.Transform.LocalPosition = buyPriceText.Transform.LocalPosition with { X = -buyPriceText.Width / 2 };
        ACommonLog.ShopItemShown(this, itemId, GetPrice());
        Transform.Position = position;
        visual = this.Take<AItem>(rowItem.Path);
        if (visual == null)
            return;
        visual.Entity.SetParent(Entity);
        visual.Transform.ResetLocal();
        visual.Transform.LocalPosition = new Vector3(0, height, 0);
        visual.SetUp(rowItem.ItemGrade);
    }

    public int GetItemId() => rowShop.ItemId;

    public int GetAmount() => rowShop.Amount;

    /// <summary>The price for this hero, which relics and luck can lower.</summary>
    public int GetPrice()
    {
        var stats = this.GetPlayer()?.Stats;
        var discount = (stats?.GetRelicValue(RelicActionType.ShopDiscount) ?? 0) + (stats?.GetFortuneValue(FortuneActionType.ShopDiscount) ?? 0);
        return NumberFormat.FloorToInt(MathF.Max(0, rowShop.BuyPrice - (discount * rowShop.BuyPrice)));
    }

    public void Buy()
    {
        // Read before the purchase, after which this item goes back to its pool.
        var (price, place, sold, display) = (GetPrice(), Transform.Position, visual, displayId);
        if (this.GetMode<DungeonMode>()?.BuyShopItem(this) != true)
        {
            card?.OnBuy = Buy;
            return;
        }
        ACommonLog.ShopItemBought(this, rowShop.ItemId, price);
        DataBase.Current.GetDungeon().GetStage().GetShop().FindShopItem(display).SetSoldOut();
        sold?.PlayBuySound();
        sold?.PlayPickupEffect(place);
        ADungeonSound.Instance?.PlayGetItem();
        ShopLessons.Teach(this, rowShop.ItemId);
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (card != null || other.Entity.Get<APlayer>() == null || Hud?.AllocateShopItem() is not { } taken)
            return;
        card = taken;
        card.SetUp(rowShop.ItemId, GetPrice(), rowShop.Amount, uiNode);
        card.OnBuy = Buy;
    }

    protected override void OnTriggerExit(Collider other) => CloseCard();

    private void CloseCard()
    {
        Hud?.ReleaseShopItem(card);
        card = null;
    }
}
