using Game.Fights.Characters;

namespace Game.Tests.Fights;

public sealed class HealthInfoTests
{
    [TestCase(50, 100, 20, 30, 40, 0)]
    [TestCase(50, 100, 20, 10, 50, 10)]
    [TestCase(50, 100, 150, 10, 50, 100, Description = "a shield keeps no more than the maximum")]
    [TestCase(50, 100, 0, 60, 0, 0)]
    [TestCase(50, 100, 20, -5, 50, 20, Description = "more armour than damage heals nobody")]
    public void A_hit_takes_the_shield_first(float hp, float max, float shield, float damage, float hpLeft, float shieldLeft)
    {
        var health = new HealthInfo(hp, max, shield);
        health.ApplyDamage(damage);
        Assert.That((health.GetHp(), health.GetShield()), Is.EqualTo((hpLeft, shieldLeft)));
    }

    [Test]
    public void Healing_gives_back_what_does_not_fit()
    {
        var health = new HealthInfo(80, 100, 0);
        Assert.That(health.HealByRate(0.5f), Is.EqualTo(30).Within(0.001));
        Assert.That(health.GetHp(), Is.EqualTo(100));
    }
}
