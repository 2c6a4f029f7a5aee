/*
 * Shows the name and level of one primary stat and spends a free point on it when the button is
 * tapped. SetUp decides which hero and stat the row stands for, so it has to run before a tap can
 * be answered. A tap adds the point to the hero data, logs it, has the panel above reload its rows
 * and plays the effect last.
 */
using Engine.UI;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Gear.Stats;

/// <summary>A primary stat of a hero, with a button that spends a point on it.</summary>
public sealed class UIStatsPrimary : UIObject
{
    public required Text txtName;
    public required Text txtLevel;
    public required Button btnUp;
    public required Entity levelUpEffect;
    public required Entity levelUpRedDot;

    private int hero;

    public StatsPrimaryType Type { get; private set; }

    /// <summary>
    /// Copied from the hero data in SetUp, so it keeps the old level until the next SetUp.
    /// UIPanelHeroPrimary relies on this to see which rows have grown.
    /// </summary>
    public int Level { get; private set; } = 1;

    protected override void Init()
    {
        levelUpEffect.SetActive(false);
        levelUpRedDot.SetActive(false);
        btnUp.Clicked += OnClickUp;
    }

    /// <summary>
    /// The log keys are spelled out here, so renaming a member of the enum does not change them.
    /// </summary>
    public static string GetLogKey(StatsPrimaryType type) => type switch
    {
        StatsPrimaryType.STR => "str",
        StatsPrimaryType.DEX => "dex",
        StatsPrimaryType.INT => "int",
        StatsPrimaryType.VIT => "vit",
        StatsPrimaryType.LUC => "luc",
        _ => "unknown",
    };

    public void SetUp(int heroId, StatsPrimaryType statsPrimaryType)
    {
        (hero, Type) = (heroId, statsPrimaryType);
        txtName.SetLocalizedText(Type.ToString());
        // The hero data counts from 0 and the level from 1, so a stat without points is at level
        // 1.
        Level = DataBase.Current.GetLobby().GetHeroDatas().GetHero(heroId).GetPrimary(Type) + 1;
        txtLevel.Content = NumberFormat.FormatLevel(Level);
        var hasPoint = Owner.HasFreePrimaryPoint();
        btnUp.Entity.SetActive(hasPoint);
        levelUpRedDot.SetActive(hasPoint);
        // Hides an effect left from an earlier point, so PlayLevelUpEffect has to come after
        // SetUp.
        levelUpEffect.SetActive(false);
    }

    public void PlayLevelUpEffect() => levelUpEffect.Restart();

    private HeroDataWrapper Owner => DataBase.Current.GetLobby().GetHeroDatas().GetHero(hero);

    private void OnClickUp()
    {
        // The button reflects the state at the last SetUp, so the points are checked again before
        // one is spent.
        if (!Owner.HasFreePrimaryPoint())
            return;
        AddPoint(Owner);
        ACommonLog.HeroStatsUpgraded(this, new Dictionary<string, int> { [GetLogKey(Type)] = 1 });
        // All rows are reloaded, not just this one: if this was the last point, the buttons of the
        // others have to disappear too.
        Entity.GetInParents<UIPanelHeroPrimary>()?.Reload();
        PlayLevelUpEffect();
    }

    private void AddPoint(HeroDataWrapper owner)
    {
        // The hero data has a separate method for each stat. A type outside these five adds
        // nothing.
        switch (Type)
        {
            case StatsPrimaryType.STR:
                owner.AddSTR();
                break;
            case StatsPrimaryType.DEX:
                owner.AddDEX();
                break;
            case StatsPrimaryType.INT:
                owner.AddINT();
                break;
            case StatsPrimaryType.VIT:
                owner.AddVIT();
                break;
            case StatsPrimaryType.LUC:
                owner.AddLUC();
                break;
        }
    }
}
