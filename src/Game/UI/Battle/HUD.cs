using System.Numerics;
using Game.Fights.Characters;
using Game.Play.Purchases;
using Game.UI.Rooms;

namespace Game.UI.Battle;

/// <summary>The views that float over the world, such as damage numbers. Fighters and objects borrow them and give them back after use.</summary>
public sealed class HUD : UIObject, ICharacterHuds, IShowsPurchases
{
    private const int NumbersAtOnce = 12;

    private static readonly Vector3 away = new(10000, 10000, 10000);

    public UIDamage? damagePrefab;
    public UIHpBar? hpBarPrefab;
    public UIPickupItem? pickupItemPrefab;
    public UIShopItem? shopItemPrefab;
    public UITreasureChest? treasureChestPrefab;
    public UIPlayerBubble? playerBubble;

    private readonly Stack<UIDamage> freeDamages = [];
    private readonly Stack<UIHpBar> freeHpBars = [];
    private readonly Stack<UIShopItem> freeShopItems = [];
    private readonly List<UIDamage> numbers = [];
    private int sortingOrder;

    /// <summary>The damage numbers that are on the screen now.</summary>
    public IReadOnlyList<UIDamage> Numbers => numbers;

    protected override void Init()
    {
        this.GetUIManager().AddObject(this);
        damagePrefab?.Close();
        hpBarPrefab?.Close();
        pickupItemPrefab?.Close();
        shopItemPrefab?.Close();
        treasureChestPrefab?.Close();
    }

    // Creates the damage numbers before a fight begins, because creating one during a hit would be slow.
    protected override void OnStart()
    {
        foreach (var number in Enumerable.Range(0, NumbersAtOnce).Select(_ => AllocateDamage()).ToList())
        {
            number?.WarmUp();
            ReleaseDamage(number);
        }
    }

    public ICharacterHud Make(ACharacter owner) => new CharacterHud(owner);

    /// <summary>Lends a damage number, which is shown above the older ones.</summary>
    public UIDamage? AllocateDamage()
    {
        var view = Allocate(freeDamages, damagePrefab);
        if (view == null)
            return null;
        view.SetSortingOrder(sortingOrder++);
        numbers.Add(view);
        return view;
    }

    public void ReleaseDamage(UIDamage? view)
    {
        if (view != null)
            numbers.Remove(view);
        Release(freeDamages, view);
    }

    /// <summary>Lends a health bar, which is shown below all damage numbers.</summary>
    public UIHpBar? AllocateHpBar()
    {
        var bar = Allocate(freeHpBars, hpBarPrefab);
        if (bar != null)
            bar.Entity.SiblingIndex = 0;
        return bar;
    }

    /// <summary>Lends the card that describes an item on the floor. There is only one card, so only one item can use it.</summary>
    public UIPickupItem? AllocatePickupItem()
    {
        pickupItemPrefab?.Open();
        return pickupItemPrefab;
    }

    public void ReleasePickupItem(UIPickupItem? card) => card?.Close();

    public UIShopItem? AllocateShopItem() => Allocate(freeShopItems, shopItemPrefab);

    public void ReleaseShopItem(UIShopItem? card) => Release(freeShopItems, card);

    public UITreasureChest? AllocateTreasureChest()
    {
        treasureChestPrefab?.Open();
        return treasureChestPrefab;
    }

    public void ReleaseTreasureChest() => treasureChestPrefab?.Close();

    /// <summary>Closes the bubble of a chest after a purchase, which may have changed what it offers.</summary>
    public void RefreshPurchases() => ReleaseTreasureChest();

    public void ReleaseHpBar(UIHpBar? view) => Release(freeHpBars, view);

    private static T? Allocate<T>(Stack<T> free, T? prefab)
        where T : UIObject
    {
        if (prefab == null)
            return null;
        if (!free.TryPop(out var view))
            view = prefab.Entity.Copy().Get<T>()!;
        view.Transform.ResetLocal();
        view.Open();
        return view;
    }

    private static void Release<T>(Stack<T> free, T? view)
        where T : UIObject
    {
        if (!view.Exists())
            return;
        view.Transform.Position = away;
        view.Close();
        free.Push(view);
    }
}
