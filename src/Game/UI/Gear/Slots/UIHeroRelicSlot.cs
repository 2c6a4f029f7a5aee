namespace Game.UI.Gear.Slots;

/// <summary>The slots for a hero's relics. They stay empty if the player does not own the hero.</summary>
public sealed class UIHeroRelicSlot : UIObject
{
    public UIRelicSlot[] slots = [];

    public void SetUp(int heroId)
    {
        var isOwned = DataBase.Current.GetLobby().GetInventory().HasHero(heroId);
        Entity.SetActive(isOwned);
        for (var i = 0; i < slots.Length && isOwned; i++)
            slots[i].SetUp(heroId, i);
    }

    public void PlayEquipEffect(int slot) => slots[slot].PlayEquipEffect();
}
