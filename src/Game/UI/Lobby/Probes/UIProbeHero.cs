using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Probes;

/// <summary>A slot for a hero who will go on an expedition. One of the slots is only for players with a certain pass.</summary>
public sealed class UIProbeHero : UIObject
{
    public required UIIcon icon;
    public required Button button;
    public required Entity goLock;
    public bool vipSlot;

    /// <summary>Raised when the slot is tapped, with the id of its hero; 0 if it is empty.</summary>
    public event Action<int>? OnClick;

    public int HeroId { get; private set; }

    public bool IsOpen => !vipSlot || DataBase.Current.GetStore().GetStoreVIP().HasProbeSlot();

    public bool IsFree => HeroId == 0 && IsOpen;

    protected override void Init() => button.Clicked += () => OnClick?.Invoke(HeroId);

    public void SetUp()
    {
        Clear();
        Entity.SetActive(IsOpen || this.HasStore());
        goLock.SetActive(!IsOpen);
    }

    public void SetHero(int heroId)
    {
        HeroId = heroId;
        icon.Entity.SetActive(true);
        icon.SetUp(DataBase.Current.Tables.FindItem(heroId).Icon);
    }

    public void Clear()
    {
        HeroId = 0;
        icon.Entity.SetActive(false);
    }
}
