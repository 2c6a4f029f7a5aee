using Engine.UI;
using Game.Sound;
using Game.UI.Items;

namespace Game.UI.Summons;

/// <summary>Shows things one after the other, each with a sound. For whoever has something grand to hand over.</summary>
public sealed class UISummonSSWeaponReward : UIObject
{
    private const float FirstSec = 0.1f;
    private const float NextSec = 0.2f;

    public required UIItem itemPrefab;
    public required GridLayout itemRoot;

    private readonly List<UIItem> items = [];
    private ASound sound = null!;
    private int shows;

    protected override void Init()
    {
        base.Init();
        sound = SoundKit.AddSound(Entity, nameof(UISummonSSWeaponReward), "sound");
        sound.enablePlaySound = false;
        itemPrefab.Close();
        this.GetUIManager()?.AddObject(this);
        Close();
    }

    public void SetUp(List<Drop> drops) => Show([.. drops], ++shows).Forget();

    // A later one ends it: two reveals would write on the same cells.
    private async Task Show(List<Drop> drops, int show)
    {
        Entity.SetActive(true);
        foreach (var item in items)
            item.Close();
        for (var i = 0; i < drops.Count; i++)
        {
            await Wait.Seconds(i == 0 ? FirstSec : NextSec, GetCancellationToken());
            if (show != shows || !Entity.ActiveSelf)
                return;
            if (i == items.Count)
                items.Add(itemPrefab.Entity.Copy(itemRoot.Entity).Get<UIItem>()!);
            items[i].Open();
            items[i].SetUp(drops[i].Id, 0, drops[i].Amount, able: true);
            sound.PlayUiSound(true);
        }
    }
}
