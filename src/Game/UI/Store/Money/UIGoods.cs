using Engine.Tweens;
using Engine.UI;
using Game.Play;
using Game.Sound;
using Game.UI.Common;
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Store.Money;

/// <summary>Shows what the player was given, one thing after the other. A touch closes it.</summary>
public abstract class UIGoods : UIObject, IShowsNews
{
    private const float FirstSec = 0.1f;
    private const float GapSec = 0.2f;
    private const float PopSec = 0.2f;

    public required UIItem itemPrefab;
    public required Entity itemRoot;

    private ASound sound = null!;
    private Tween reveal;

    public bool IsBusy => Entity.ActiveInHierarchy;

    private Cells<UIItem> Items => field ??= new(itemPrefab, item => item.Entity.Get<Button>()?.Clicked += () => ViewOrder.Raise(this, 0));   // the popup that tells about it opens above

    protected override void Init()
    {
        base.Init();
        sound = SoundKit.AddSound(Entity, GetType().Name, "sound");
        sound.enablePlaySound = false;
        itemPrefab.Close();
        this.GetUIManager()?.AddObject(this);
        Close();
    }

    public void SetUp(IReadOnlyList<Drop> drops)
    {
        reveal.Kill();
        ViewOrder.Raise(this, ViewOrder.Bubble);   // popups sell things too
        Open();
        Items.Clear();
        var steps = Tween.Sequence().Unscaled();   // a fight may wait behind the shop
        for (var i = 0; i < drops.Count; i++)
        {
            var drop = drops[i];
            steps.Interval(i == 0 ? FirstSec : GapSec).Call(() => Reveal(drop));
        }
        reveal = steps;
    }

    private void Reveal(Drop drop)
    {
        var item = Items.Add(itemRoot);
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
            SetUp(drops);
    }
}

/// <summary>For what the passes bring every day.</summary>
[InLobby]
public sealed class UIVipReward : UIGoods;
