using Game.Fights.Characters.Heroes;

namespace Game.Tests.Fights;

internal static class WornRelics
{
    /// <summary>Lets the hero wear several relics of the same kind at their highest level. With five of them most chances are certain.</summary>
    /// <returns>the sum of their effects</returns>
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

    /// <summary>Gives the hero the luck that the wheel of fortune can bring for a day.</summary>
    public static float BeLucky(this APlayer hero, FortuneActionType action)
    {
        var data = DataBase.Current;
        data.GetLobby().GetFortune().SetBuff(data.Tables.GetRows<RowFortuneBuff>().First(row => row.ActionType == action).Id);
        data.GetSchedule().GetSchedule(ScheduleDataId.Fortune).SetAt(data.Now.AddDays(1));
        hero.Stats.Calculate(hero.GetHeroId());
        return hero.Stats.GetFortuneValue(action);
    }
}
