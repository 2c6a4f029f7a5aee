using Engine.UI;
using Game.Fights.Characters;
using Game.UI.Widgets;

namespace Game.UI.Battle;

/// <summary>The health and the shield above a character.</summary>
public sealed class UIHpBar : UIObject
{
    public required Bar gaugeDamage;
    public required Bar gaugeHp;
    public required Bar gaugeShieldDamage;
    public required Bar gaugeShield;
    public required Entity elite;

    private ABone? target;
    private float hp, maxHp, shield;
    private double hideTime;

    protected override void Init()
    {
        Entity.GetOrAdd<CanvasGroup>().TakesTouches = false;
        gaugeDamage.FillAmount = gaugeShieldDamage.FillAmount = 0;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        Follow();
    }

    protected override void Tick(float deltaTime)
    {
        if (Runtime.Current.Clock.GameTime > hideTime)
        {
            Close();
            return;
        }
        if (!target.Exists())
            return;
        Gauge.Show(gaugeHp, gaugeDamage, hp, maxHp, deltaTime);
        Gauge.Show(gaugeShield, gaugeShieldDamage, shield, maxHp, deltaTime);
    }

    // Moves the bar after the camera has moved, so that it stays above its character even while the camera shakes.
    protected override void OnAfterFrame(float frameTime) => Follow();

    /// <summary>Sets the colour of the bar: green for the hero, red for enemies.</summary>
    public UIHpBar SetSide(bool isHero)
    {
        gaugeHp.SetSprite(isHero ? "ui/bar-fill-green" : "ui/bar-fill-red");
        return this;
    }

    public UIHpBar SetHp(float value)
    {
        hp = value;
        return this;
    }

    public UIHpBar SetMaxHp(float value)
    {
        maxHp = value;
        return this;
    }

    public UIHpBar SetShield(float value)
    {
        shield = value;
        return this;
    }

    public UIHpBar SetTarget(ABone? bone)
    {
        target = bone;
        return this;
    }

    /// <summary>Hides the bar after some seconds of game time.</summary>
    public UIHpBar ShowFor(float seconds)
    {
        hideTime = Runtime.Current.Clock.GameTime + seconds;
        return this;
    }

    public UIHpBar ShowElite()
    {
        elite.SetActive(true);
        return this;
    }

    public UIHpBar HideElite()
    {
        elite.SetActive(false);
        return this;
    }

    private void Follow()
    {
        if (target.Exists())
            Transform.Position = target.GetScreenPosition();
    }
}
