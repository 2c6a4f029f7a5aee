using Engine.Tweens;
using Engine.UI;
using Game.Play;
using Game.Sound;
using Game.UI.Common;
using Game.UI.Items;

namespace Game.UI.Store.Money;

/// <summary>Shows what the player was given, one thing after the other. A touch closes it.</summary>
public abstract class UIGoods : UIObject
{
    private const float FirstSec = 0.1f;
    private const float GapSec = 0.2f;
    private const float PopSec = 0.2f;

    public required UIItem itemPrefab;
    public required Entity itemRoot;

    private readonly List<UIItem> items = [];
    private ASound sound = null!;
    private Tween reveal;

    protected override void Init()
    {
        base.Init();
        sound = SoundKit.AddSound(Entity, GetType().Name, "sound");
        sound.enablePlaySound = false;
        itemPrefab.Close();
        this.GetUIManager()?.AddObject(this);
        Close();
    }

    public void Show(IReadOnlyList<Drop> drops)
    {
        reveal.Kill();
        ViewOrder.Raise(this, ViewOrder.Bubble);   // popups sell things too
        Open();
        foreach (var item in items)
            item.Close();
        var steps = Tween.Sequence().Unscaled();   // a fight may wait behind the shop
        for (var i = 0; i < drops.Count; i++)
        {
            if (i == items.Count)
                items.Add(AddItem());
            var (item, drop) = (items[i], drops[i]);
            steps.Interval(i == 0 ? FirstSec : GapSec).Call(() => Reveal(item, drop));
        }
        reveal = steps;
    }

    private UIItem AddItem()
    {
        var item = itemPrefab.Entity.Copy(itemRoot).Get<UIItem>()!;
        item.Entity.Get<Button>()?.Clicked += () => ViewOrder.Raise(this, 0);   // the popup that tells about it opens above
        return item;
    }

    private void Reveal(UIItem item, Drop drop)
    {
        item.Open();
        item.SetUp(drop.Id, 0, drop.Amount, able: true);
        item.Transform.LocalScale = System.Numerics.Vector3.Zero;
        Tween.Scale(item.Transform, 1, PopSec).Unscaled().Ease(Ease.OutBack);
        sound.PlayUiSound(true);
    }
}

/// <summary>For what was bought with real money.</summary>
[InLobby, InRun]
public sealed class UIIAPReward : UIGoods
{
    protected override void Init()
    {
        base.Init();
        this.GetPlayMode()?.Purchased += OnPurchased;
    }

    // What is paid for later may come in the middle of a fight, which it must not cover.
    private void OnPurchased(IReadOnlyList<Drop> drops)
    {
        if (this.GetMode<DungeonMode>() == null || this.GetUIManager()?.HasOpenPopup() == true)
            Show(drops);
    }
}

/// <summary>For what the passes bring every day.</summary>
[InLobby]
public sealed class UIVipReward : UIGoods;
