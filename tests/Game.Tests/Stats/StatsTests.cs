using Game.Stats;
using Game.Tests.Fights;

namespace Game.Tests.Stats;

public sealed class StatsTests
{
    [Test]
    public void Points_of_the_hero_and_levels_of_the_weapon_make_both_stronger()
    {
        using var arena = new Arena();
        var hero = DataBase.Current.GetLobby().GetHeroDatas().GetHero(1);
        var stats = new StatsPlayer();
        stats.Calculate(1);
        var (health, gun) = (stats.GetStatsHero().HealthMax, WeaponNewQueries.FindWeaponNew(arena.Game.Framework.GetTableStore(), 2101));
        var damage = stats.GetWeaponStats(gun, level: 1, enforce: 0).Damage;

        for (var i = 0; i < 10; i++)
        {
            hero.AddVIT();
            hero.AddSTR();
        }
        stats.Calculate(1);
        Assert.That(stats.GetStatsHero().HealthMax - health, Is.EqualTo(100).Within(0.1), "a hundredth of 1000 for each point");
        Assert.That(stats.GetWeaponStats(gun, 1, 0).Damage - damage, Is.EqualTo(11.25).Within(0.01), "a two-hundredth of 150 for each point, half again for his prime");
        Assert.That(stats.GetWeaponStats(gun, 11, 2).Damage - damage, Is.EqualTo(11.25 + 60 + 30).Within(0.01), "ten levels and two enforcements");
    }

    [TestCase(1.2f, true)]
    [TestCase(-0.1f, false)]
    public void A_sure_chance_always_comes(float chance, bool expected)
    {
        using var game = new TestGame();
        Assert.That(Enumerable.Range(0, 50).Select(_ => StatsPlayer.Roll(chance)), Is.All.EqualTo(expected));
    }
}
