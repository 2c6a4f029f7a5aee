using Game.Tables;

namespace Game.Start.Practice;

/// <summary>Prepares the tables and the save for the practice room.</summary>
internal static class PracticeData
{
    public static async Task LoadTables(Framework framework)
    {
        var store = (TableStore)framework.GetTableStore();
        if (!store.GetRows<RowWeaponNew>().Any())
            await TableLoading.Run(store);
    }

    public static void StartRun(PracticeSetup setup)
    {
        var data = DataBase.Current;
        if (data.IsTutorialDungeon())
            data.Reward();   // leaves the tutorial dungeon, where the hero cannot die
        data.GetRecord().SetRecord(RecordType.SelectedHeroId, setup.HeroId);
        if (setup.HeroStar > 0)
            data.GetLobby().GetHeroDatas().GetHero(setup.HeroId).SetStar(setup.HeroStar);
        data.StartDungeonRun(setup.Dungeon, data.Tables.FindDungeon(setup.Dungeon).StartStage);
        var hero = data.GetDungeon().GetHero();
        hero.GetMovingWeapon().SetId(setup.MovingWeapon);
        hero.GetFixedWeapon().SetId(setup.FixedWeapon);
        hero.GetThrowWeapon().SetId(setup.ThrowWeapon);
        hero.GetThrowWeapon().SetAmmo(99);
    }
}
