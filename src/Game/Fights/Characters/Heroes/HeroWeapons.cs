/*
 * Arms the hero's slots from the run's data and configuration, and puts the weapon of a chosen
 * slot in his hands. Each weapon passes through SetUp, which finds its level, arms the slot and
 * widens the search for targets if needed. Swap and Select share one timer, which tells other code
 * that a change is under way.
 */
using System.Numerics;
using Game.Fights.Weapons;

namespace Game.Fights.Characters.Heroes;

/// <summary>Fills the hero's weapon slots and changes from one to another.</summary>
internal sealed class HeroWeapons(APlayer hero)
{
    private const float LeastSwapSec = 1;

    private readonly Cooldown changeTimer = new();

    public bool IsChanging => changeTimer.IsRunning;

    public void Stop() => changeTimer.Stop();

    public async Task SetUpAll(DungeonHeroDataWrapper heroData)
    {
        await SetUp(APlayer.MovingWeaponIndex, heroData.GetMovingWeapon().GetId(), heroData.GetMovingWeapon().GetEnforce());
        await SetUp(APlayer.FixedWeaponIndex, heroData.GetFixedWeapon().GetId(), heroData.GetFixedWeapon().GetEnforce());
        await SetUp(APlayer.ThrowWeaponIndex, heroData.GetThrowWeapon().GetId(), heroData.GetThrowWeapon().GetEnforce());
        await SetUp(APlayer.LobbyWeaponIndex, Configs.Current.lobbyWeapon, 0);
        // Fever, and the critical strike below, must be set up before they are asked for their
        // weapon's id.
        hero.Fever.SetUp(hero);
        await SetUp(APlayer.FeverWeaponIndex, hero.Fever.GetFeverWeaponId(), 0);
        await SetUp(APlayer.GrenadeWeaponIndex, APlayer.GrenadeWeaponId, 0);
        hero.CriticalStrike.SetUp(hero);
        await SetUp(APlayer.CriticalStrikeWeaponIndex, hero.CriticalStrike.GetWeaponId(), 0);
    }

    public async Task<AWeapon?> SetUp(int slot, int weaponId, int enforce)
    {
        await Wait.ForTime();
        if (!hero.Exists())
            return null;   // the stage has ended while the weapon was loading
        if (await hero.Arm(slot, weaponId, LevelOf(weaponId), enforce) is not { } weapon)
            return null;
        weapon.NotifyAmmo();
        RefreshRange();
        await Wait.ForTime();
        // The weapon may have gone out of use during the wait, and then it is not warmed up.
        if (weapon.IsActive())
            await weapon.WarmUp(weaponId);
        return weapon;
    }

    /// <summary>
    /// Unlike Select, this lasts at least a second and ends with an ordinary reload: an equip time
    /// of 0.4 becomes 1, while 1.5 stays.
    /// </summary>
    public void Swap(int slot)
    {
        if (hero.GetWeapon(slot) is not { } weapon)
            return;
        hero.TakeWeapon(slot);
        weapon.GetAim()?.Hide();
        changeTimer.Start(MathF.Max(weapon.GetEquipCooldown(), LeastSwapSec), () => hero.Reload(perfectReload: false));
    }

    public void Select(int slot)
    {
        if (hero.GetWeapon(slot) is not { } weapon)
            return;
        hero.TakeWeapon(slot);
        hero.ShowHud(true);
        RefreshRange();
        hero.SyncHealth();
        weapon.GetAim()?.Hide();
        changeTimer.Start(weapon.GetEquipCooldown());
    }

    /// <summary>
    /// The longer reach of the two guns sets both the search radius and the ring on the ground.
    /// Ranges of 4 and 7 give 7, and an empty slot counts as 0, so this also works while weapons
    /// are still being armed.
    /// </summary>
    public void RefreshRange()
    {
        var radius = MathF.Max(hero.GetMovingWeapon()?.GetRange() ?? 0, hero.GetFixedWeapon()?.GetRange() ?? 0);
        hero.Detector.SetRadius(radius);
        hero.area.Transform.LocalScale = new Vector3(radius, radius, 1);
    }

    /// <summary>
    /// A moving weapon takes the level of the item equipped in the lobby, whatever id is passed in.
    /// When none is equipped, it falls through to level 1, as do the categories not listed.
    /// </summary>
    private int LevelOf(int weaponId)
    {
        var row = hero.GetTableStore().FindWeaponNew(weaponId);
        var data = DataBase.Current;
        var lobby = data.GetLobby();
        return row.Category switch
        {
            WeaponCategory.Moving when lobby.GetEquipment().GetEquipped(EquipCategory.MovingWeapon) is > 0 and var uid
                => lobby.GetInventory().FindItemByUid(uid).GetLevel(),
            WeaponCategory.Fixed => lobby.GetInventory().GetLevel(row.Id),
            WeaponCategory.Throw or WeaponCategory.Fever or WeaponCategory.CriticalStrike => data.GetOperationRank().GetLevel(),
            _ => 1,
        };
    }
}
