using Game.Fights.Characters.Heroes;

namespace Game.Tests.Fights;

internal static class WornRelics
{
    /// <summary>Lets the hero wear so many of one kind, each as strong as it gets. Five make most chances certain.</summary>
    /// <returns>what they do together</returns>
    public static float Wear(this APlayer hero, RelicActionType action, int count)
    {
        var (lobby, row) = (DataBase.Current.GetLobby(), DataBase.Current.Tables.GetRows<RowRelicNew>().First(row => row.ActionType == action));
        lobby.GetInventory().AddItem(row.Id, 1);
        lobby.GetInventory().FindItem(row.Id).SetLevel(row.MaxLevel);
        for (var slot = 0; slot < count; slot++)
        {
            lobby.GetHeroDatas().OpenRelicSlot(slot);
            lobby.GetHeroDatas().GetHero(hero.GetHeroId()).GetRelicSlot(slot).Equip(row.Id);
        }
        hero.Stats.Calculate(hero.GetHeroId());
        return hero.Stats.GetRelicValue(action);
    }

    /// <summary>As if the wheel of fortune had brought it today.</summary>
    public static float BeLucky(this APlayer hero, FortuneActionType action)
    {
        var data = DataBase.Current;
        data.GetLobby().GetFortune().SetBuff(data.Tables.GetRows<RowFortuneBuff>().First(row => row.ActionType == action).Id);
        data.GetSchedule().GetSchedule(ScheduleDataId.Fortune).SetAt(data.Now.AddDays(1));
        hero.Stats.Calculate(hero.GetHeroId());
        return hero.Stats.GetFortuneValue(action);
    }
}
