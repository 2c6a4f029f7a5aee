using System.Numerics;
using Game.Fights;
using Game.Play;
using Game.Rooms.Guides;

namespace Game.Rooms.Tutorial;

/// <summary>Lays out the weapons that the tower offers at the start, without those that the hero holds or has laid down.</summary>
public sealed class AWeaponSelector : SceneObject, IRoomSetupable
{
    public Task RoomSetup()
    {
        var run = DataBase.Current.GetDungeon();
        var items = Entity.GetAllInChildren<AWeaponSelectItem>();
        var choices = run.GetRoguelike().GetWeaponChoices(items.Count);
        int[] taken = [run.GetHero().GetFixedWeapon().GetId(), .. run.GetStage().GetItemSpawner().FindLoose().Select(gun => gun.ItemId)];
        for (var i = 0; i < items.Count; i++)
        {
            var isOffered = i < choices.Count && !taken.Contains(choices[i]);
            if (isOffered)
                items[i].SetUp(choices[i]);
            items[i].Entity.SetActive(isOffered);
        }
        return Task.CompletedTask;
    }
}

/// <summary>A place for one of the offered weapons.</summary>
public sealed class AWeaponSelectItem : SceneObject, IWayOut
{
    private const float PedestalHeight = 0.85f;
    private const float InFront = 0.02f;   // drawn in front of the pedestal's light

    /// <summary>The arrow points to the weapons until the hero has a large gun.</summary>
    public bool IsWayOut => Entity.ActiveInHierarchy && this.GetPlayer()?.GetFixedWeapon() == null;

    public string Sign => "icon/weapon";

    public void SetUp(int id)
    {
        var place = GetPosition() - new Vector3(0, InFront, 0);
        this.GetMode<DungeonMode>()?.PlaceItem(id, 1, place, place, placed =>
        {
            placed.HideSell = true;
            placed.SkipDrop = true;
            placed.Height = PedestalHeight;
        });
    }
}
