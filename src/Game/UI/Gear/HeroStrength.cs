using Game.Fights;
using Game.Stats;

namespace Game.UI.Gear;

/// <summary>What has to be worked out anew when the hero wears something else.</summary>
public static class HeroStrength
{
    /// <summary>From the hero itself, the points of the player and the runes.</summary>
    public static int GetPrimaryLevel(int heroId, StatsPrimaryType type)
    {
        var lobby = DataBase.Current.GetLobby();
        var hero = lobby.GetHeroDatas().GetHero(heroId);
        var row = HeroNewQueries.FindHeroNew(DataBase.Current.Tables, heroId);
        var own = type switch
        {
            StatsPrimaryType.STR => row.BaseSTR + hero.GetAddSTR(),
            StatsPrimaryType.DEX => row.BaseDEX + hero.GetAddDEX(),
            StatsPrimaryType.INT => row.BaseINT + hero.GetAddINT(),
            StatsPrimaryType.VIT => row.BaseVIT + hero.GetAddVIT(),
            StatsPrimaryType.LUC => row.BaseLUC + hero.GetAddLUC(),
            _ => 0,
        };
        return own + lobby.GetEquipment().GetRunePrimaryStat(type) + 1;
    }

    public static void RecalculateStats(this IPoolable view) => view.GetPlayer()?.RefreshStats();

    /// <summary>Also shows the player how much stronger he has become.</summary>
    public static void RecalculateStrength(this IPoolable view)
    {
        view.RecalculateStats();
        view.GetCombatRate()?.RecalculateCombatRate();
    }
}
