namespace Game.Stats;

/// <summary>
/// The values with which a hero fights. They are not saved, but calculated from the hero's stars, relics and equipment and the day's
/// fortune. Call <see cref="Calculate"/> again when one of these has changed.
/// </summary>
public sealed class StatsPlayer : FrameworkObject
{
    public const float BasicHealth = 1000;
    public const float BasicMoveSpeed = 1.5f;
    public const float BasicDashSpeed = 3;
    public const float CriticalFactor = 1.5f;   // how much more damage a critical hit does

    private readonly StatsPrimary primary = new();
    private IRelicActionSource? relicSource;
    private IFortuneActionSource? fortuneSource;

    public void Calculate(int heroId)
    {
        var data = DataBase.Current;
        var lobby = data.GetLobby();
        var hero = lobby.GetHeroDatas().GetHero(heroId);
        primary.Clear();
        primary.SetHero(new StatsPrimary.Hero(
            hero.GetId(),
            AddSTR: hero.GetPrimary(StatsPrimaryType.STR),
            AddVIT: hero.GetPrimary(StatsPrimaryType.VIT),
            AddDEX: hero.GetPrimary(StatsPrimaryType.DEX),
            AddINT: hero.GetPrimary(StatsPrimaryType.INT),
            AddLUC: hero.GetPrimary(StatsPrimaryType.LUC)));
        var inventory = lobby.GetInventory();
        primary.AddSource(new StatsHeroStar(new StatsHeroStar.Hero(
            hero.GetId(), hero.GetStar(), inventory.GetTotalDamageUp(), inventory.GetTotalHealthUp())));
        primary.AddSource(new StatsEquipment
        {
            MovingWeapon = Worn(EquipCategory.MovingWeapon),
            Helmet = Worn(EquipCategory.Helmet),
            Armor = Worn(EquipCategory.Armor),
            Gloves = Worn(EquipCategory.Gloves),
            Shoes = Worn(EquipCategory.Shoes),
        });
        var relics = new StatsRelic(hero.GetOpenRelicSlots()
            .Select(slot => inventory.FindItem(slot.GetId()))
            .Select(item => new StatsRelic.Relic(item.GetId(), item.GetLevel())));
        primary.AddSource(relics);
        relicSource = relics;
        AddFortune(lobby.GetFortune());
        AddTrials(data.GetDungeon());
    }

    public float GetStat(StatsSecondaryType type, float baseValue) => primary.GetSecondary(type, baseValue);

    /// <summary>The sum of all bonuses that raise a stat by a share, for views.</summary>
    public float GetRateBonus(StatsSecondaryType type) =>
        primary.GetPrimaryPart(Tables.FindStatsSecondary(type)) + primary.SumRate(type);

    public StatsHero GetStatsHero() => new()
    {
        HealthMax = GetStat(StatsSecondaryType.Health, BasicHealth),
        MoveSpeed = GetStat(StatsSecondaryType.MoveSpeed, BasicMoveSpeed),
        DashMax = NumberFormat.FloorToInt(GetStat(StatsSecondaryType.DashCount, 3)),
        DashSpeed = GetStat(StatsSecondaryType.DashSpeed, BasicDashSpeed),
        DashDistance = GetStat(StatsSecondaryType.DashDistance, 1.5f),
        DashCooldown = GetStat(StatsSecondaryType.DashCooldown, 5),
        EvadeChance = GetStat(StatsSecondaryType.EvadeChance, 0.05f),
        AbsoluteDamageReduction = NumberFormat.FloorToInt(GetStat(StatsSecondaryType.AbsoluteDamageReduction, 0)),
    };

    public StatsWeapon GetWeaponStats(in RowWeaponNew row, int level, int enforce)
    {
        var isMoving = row.Category == WeaponCategory.Moving;
        var damageUp = GetStat(StatsSecondaryType.Damage, 0) + row.GetDamageUp(level, enforce)
            + DamageOfCategory(row.Category) + DamageOfSubCategory(row.SubCategory);
        return new StatsWeapon
        {
            Id = row.Id,
            Category = row.Category,
            SubCategory = row.SubCategory,
            DamagePath = row.DamagePath,
            Level = level,
            Enforce = enforce,
            Damage = row.Damage * (1 + damageUp),
            Range = GetStat(StatsSecondaryType.Range, row.Range) * (1 + (isMoving ? GetStat(StatsSecondaryType.MovingWeaponRange, 0) : 0)),
            RPM = NumberFormat.FloorToInt(GetStat(StatsSecondaryType.RPM, row.RPM)),
            HeadShotChance = row.HeadShotChance * (1 + GetStat(StatsSecondaryType.HeadShotChance, 0)),
            CriticalChance = row.CriticalChance * (1 + GetStat(StatsSecondaryType.CriticalChance, 0)),
            Accuracy = GetStat(StatsSecondaryType.Accuracy, row.Accuracy),
            ReloadAmmo = NumberFormat.FloorToInt(GetStat(StatsSecondaryType.ReloadAmmo, row.Reload)),
            EquipCooldown = GetStat(StatsSecondaryType.EquipCooldown, row.EquipCooldown),
            ReloadCooldown = GetStat(StatsSecondaryType.ReloadCooldown, row.ReloadCooldown),
            CumulateFever = NumberFormat.FloorToInt(GetStat(StatsSecondaryType.FeverCumulate, row.CumulateFever)),
        };
    }

    public StatsWeapon GetWeaponStats(ItemDataWrapper weapon) => GetWeaponStats(Tables.FindWeaponNew(weapon.GetId()), weapon.GetLevel(), 0);

    /// <summary>
    /// By which share the player's best weapon gets stronger with a bonus to its base damage: the better it is trained, the less. Null for bonuses to other
    /// stats.
    /// </summary>
    /// <param name="type">the stat that the bonus improves</param>
    /// <param name="bonus">the share of the base damage</param>
    /// <param name="hasIt">whether the hero has this bonus already</param>
    public float? FindDamageGain(StatsSecondaryType type, float bonus, bool hasIt)
    {
        (WeaponCategory Category, WeaponSubCategory Kind)? wanted = type switch
        {
            StatsSecondaryType.Damage => (WeaponCategory.Fixed, WeaponSubCategory.None),
            StatsSecondaryType.DamagePoint => (WeaponCategory.Fixed, WeaponSubCategory.Point),
            StatsSecondaryType.DamageArea => (WeaponCategory.Fixed, WeaponSubCategory.Area),
            StatsSecondaryType.DamageBow => (WeaponCategory.Fixed, WeaponSubCategory.Bow),
            StatsSecondaryType.DamageEtc => (WeaponCategory.Fixed, WeaponSubCategory.Etc),
            StatsSecondaryType.DamageMovingWeapon => (WeaponCategory.Moving, WeaponSubCategory.None),
            StatsSecondaryType.DamageThrowWeapon => (WeaponCategory.Throw, WeaponSubCategory.None),
            _ => null,
        };
        if (wanted is not var (category, kind))
            return null;
        var weapon = DataBase.Current.GetLobby().GetInventory().FindBestWeapon(category, kind);
        var ofBase = GetWeaponStats(weapon).Damage / Tables.FindWeaponNew(weapon.GetId()).Damage;
        return bonus / (ofBase - (hasIt ? bonus : 0));
    }

    public float GetRelicValue(RelicActionType action) => relicSource?.GetRelicValue(action) ?? 0;

    public float GetFortuneValue(FortuneActionType action) => fortuneSource?.GetFortuneValue(action) ?? 0;

    public bool RollStat(StatsSecondaryType type, float baseValue) => Roll(GetStat(type, baseValue));

    public bool RollRelic(RelicActionType action, float extra) => Roll(GetRelicValue(action) + extra);

    public static bool Roll(float chance) => chance >= 1 || (chance > 0 && Framework.GetInstance().GetRandom().Range(0f, 1f) < chance);

    /// <summary>
    /// Rounds an amount at random: the fraction is the chance of one more. With normal rounding, small bonuses would never increase
    /// small amounts.
    /// </summary>
    public static int RollCount(float count)
    {
        var whole = NumberFormat.FloorToInt(count);
        return Roll(count - whole) ? whole + 1 : whole;
    }

    private ITableStore Tables => this.GetTableStore();

    private static StatsEquipment.Equip Worn(EquipCategory category)
    {
        var lobby = DataBase.Current.GetLobby();
        var item = lobby.GetInventory().FindItemByUid(lobby.GetEquipment().GetEquipped(category));
        return item.IsValid()
            ? new StatsEquipment.Equip(item.GetId(), item.GetEquipmentLevel(), item.GetStar(), item.GetRow().ItemGrade)
            : default;
    }

    // The fortune lasts until the wheel can be turned again.
    private void AddFortune(FortuneDataWrapper fortune)
    {
        fortuneSource = null;
        if (fortune.CanRun() || !fortune.HasBuff())
            return;
        var source = new StatsFortune(fortune.GetBuffId());
        primary.AddSource(source);
        fortuneSource = source;
    }

    private void AddTrials(DungeonDataWrapper run)
    {
        if (!run.IsInProgress() || !run.IsRoguelikeDungeon())
            return;
        var trials = run.GetRoguelike();
        primary.AddSource(new StatsTrial(new StatsTrial.Trial(
            trials.CountSelectedTrial(TrialType.STR), trials.CountSelectedTrial(TrialType.DEX), trials.CountSelectedTrial(TrialType.INT),
            trials.CountSelectedTrial(TrialType.VIT), trials.CountSelectedTrial(TrialType.LUC))));
    }

    private float DamageOfCategory(WeaponCategory category) => category switch
    {
        WeaponCategory.Throw => GetStat(StatsSecondaryType.DamageThrowWeapon, 0),
        WeaponCategory.Moving => GetStat(StatsSecondaryType.DamageMovingWeapon, 0),
        _ => 0,
    };

    private float DamageOfSubCategory(WeaponSubCategory category) => category switch
    {
        WeaponSubCategory.Point => GetStat(StatsSecondaryType.DamagePoint, 0),
        WeaponSubCategory.Area => GetStat(StatsSecondaryType.DamageArea, 0),
        WeaponSubCategory.Bow => GetStat(StatsSecondaryType.DamageBow, 0),
        WeaponSubCategory.Etc => GetStat(StatsSecondaryType.DamageEtc, 0),
        _ => 0,
    };
}
