using Game.Fights;
using Game.Sound;

namespace Game.Rooms.Shop;

/// <summary>
/// A stall with one thing for sale, chosen at random once for each stage. It never offers the gun that the hero carries, nor what another stall of the shop
/// has.
/// </summary>
public sealed class AShopDisplay : SceneObject, IRoomSetupable, IRoomClearListener
{
    public bool notRoomCondition;   // whether the stall is open before the room is cleared
    public int id;
    public int shopIdC;             // the goods, by the grade of the hero's large gun
    public int shopIdB;
    public int shopIdA;
    public int shopIdS;
    public int shopIdSS;

    private AShopItem? shopItem;

    public Task RoomSetup()
    {
        if (notRoomCondition)
            Display();
        return Task.CompletedTask;
    }

    public void OnRoomClear() => Display();

    public void Display()
    {
        if (shopItem is { IsDestroyed: false } && shopItem.IsActive())
            return;
        var records = DataBase.Current.GetDungeon().GetStage().GetShop();
        if (!records.FindShopItem(id).IsValid() && !TryDraw(records))
            return;
        var record = records.FindShopItem(id);
        if (!record.IsValid() || record.IsSoldOut() || !this.GetTableStore().FindShop(record.GetShopId(), record.GetItemId()).IsValid())
            return;   // an update may have removed the item from the shop
        this.GetSoundManager()?.PlayCue(nameof(AShopDisplay), "openSound");   // all stalls of a shop open at once, and the bell rings only once
        shopItem = this.Take<AShopItem>("Map/ShopItem");
        shopItem?.SetUp(id, record.GetShopId(), record.GetItemId(), Transform.Position);
    }

    private bool TryDraw(ShopDataWrapper records)
    {
        var (tables, weapon) = (this.GetTableStore(), this.GetPlayer()?.GetFixedWeapon());
        var shopId = (weapon == null ? ItemGrade.None : tables.FindItem(weapon.GetId()).ItemGrade) switch
        {
            ItemGrade.B => shopIdB,
            ItemGrade.A => shopIdA,
            ItemGrade.S => shopIdS,
            ItemGrade.SS => shopIdSS,
            _ => shopIdC,
        };
        if (shopId == 0)
            shopId = shopIdC;
        if (shopId == 0)
            return false;
        var row = ShopQueries.PickShopItem(tables, shopId, [weapon?.GetId() ?? 0, .. records.GetItemIds()]);
        records.AddShopItem(id, shopId, row.ItemId);
        return true;
    }
}
