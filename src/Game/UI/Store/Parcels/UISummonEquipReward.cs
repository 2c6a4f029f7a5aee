using Engine.Tweens;
using Engine.UI;
using Game.Sound;
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Store.Parcels;

/// <summary>Shows what was in a parcel.</summary>
public abstract class UISummonEquipRewardBase : UIObject
{
    private const float GapSec = 0.12f;
    private const float PopSec = 0.25f;

    public required UIItem itemPrefab;
    public required GridLayout itemRoot;
    public required GridLayout equipRoot;

    private readonly List<Tween> pops = [];
    private ASound sound = null!;

    private Cells<UIItem> Items => field ??= new(itemPrefab);

    protected override void Init()
    {
        base.Init();
        sound = SoundKit.AddSound(Entity, GetType().Name, "sound");
        sound.enablePlaySound = false;
        itemPrefab.Close();
        this.GetUIManager()?.AddObject(this);
        Close();
    }

    public void SetUp(List<Drop> drops)
    {
        foreach (var pop in pops)
            pop.Complete();
        pops.Clear();
        Items.Clear();
        for (var i = 0; i < drops.Count; i++)
        {
            var root = EquipmentQueries.FindEquipment(DataBase.Current.Tables, drops[i].Id).IsValid() ? equipRoot.Entity : itemRoot.Entity;
            var item = Items.Add(root);
            item.SetUp(drops[i].Id, 0, drops[i].Amount, able: true);
            Pop(item.Transform, i * GapSec);
        }
    }

    private void Pop(Transform item, float delay)
    {
        item.LocalScale = System.Numerics.Vector3.Zero;
        pops.Add(Tween.Sequence().Delay(delay).Call(() => sound.PlayUiSound(true)).Append(Tween.Scale(item, 1, PopSec).Ease(Ease.OutBack)));
    }
}

[InLobby]
public sealed class UISummonEquipReward : UISummonEquipRewardBase;

/// <summary>For the golden ones.</summary>
[InLobby]
public sealed class UISummonEquipAReward : UISummonEquipRewardBase;

/// <summary>How the extra piece comes; its layout says it all.</summary>
[InLobby]
public sealed class UIPopupSummonEquipInfo : UIPopup;
