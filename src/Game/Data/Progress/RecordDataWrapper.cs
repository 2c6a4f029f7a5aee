namespace Game.Data.Progress;

/// <summary>Reads and changes the player's counters. Reading a missing one creates it.</summary>
public readonly struct RecordDataWrapper(RecordData data)
{
    private readonly RecordData _data = data;

    private static ITableStore Tables => DataBase.Current.Tables;

    public int GetRecord(RecordType type, int defaultValue) => FindOrAdd(type, defaultValue).record;

    /// <summary>Adds to a counter, which never falls below 0.</summary>
    public void AddRecord(RecordType type, int delta)
    {
        var entry = FindOrAdd(type, 0);
        entry.record = Math.Max(MathUtil.Add(entry.record, delta), 0);
        ReportPlatformAchievement(type);
    }

    public void SetRecord(RecordType type, int value)
    {
        FindOrAdd(type, 0).record = value;
        ReportPlatformAchievement(type);
    }

    public DateTime GetSignupAt() => new(_data.signupAt);

    public DateTime GetLoginAt() => new(_data.loginAt);

    public void SetLoginAt(DateTime at) => _data.loginAt = at.Ticks;

    /// <summary>Whether the player may enter a dungeon. The first world opens dungeon by dungeon, the second area by area.</summary>
    public bool IsDungeonUnlocked(int dungeonId)
    {
        var row = Tables.FindDungeon(dungeonId);
        if (!row.IsValid() || row.Lock)
            return false;
        return row.WorldType == WorldType.World1
            ? GetRecord(RecordType.TopDungeon, 0) >= row.ConditionDungeon
            : DataBase.Current.GetWorldMap().GetArea().IsAreaReached(row.Area);
    }

    public bool HasAllStars() => CountMissingStars() <= 0;

    /// <summary>How many stars of the first world the player still has to win before the second one opens.</summary>
    public int CountMissingStars() => (DungeonStarDataWrapper.MostStars * Tables.GetRows<RowStar>().Count()) - GetRecord(RecordType.StarCount, 0);

    /// <summary>Whether the player has every star of the first world, while the second is still closed.</summary>
    public bool ShouldOpenWorld2() => DataBase.Current.GetWorldMap().GetArea().GetCurrentArea() == 0 && HasAllStars();

    /// <summary>Opens the second world if the player has earned it; false when it stays as it was.</summary>
    public bool OpenAreasIfAllStars()
    {
        if (!ShouldOpenWorld2())
            return false;
        DataBase.Current.GetWorldMap().GetArea().OpenFirstArea();
        return true;
    }

    private static void ReportPlatformAchievement(RecordType type)
    {
        switch (type)
        {
            case RecordType.Login:
                PlatformAchievements.Login();
                break;
            case RecordType.SummonRelic:
                PlatformAchievements.ReportSummonRelic();
                break;
            case RecordType.StarCount:
                PlatformAchievements.ReportStarCount();
                break;
            case RecordType.HeroCount:
                PlatformAchievements.ReportHeroCount();
                break;
            case RecordType.KillMonster:
                PlatformAchievements.ReportMonsterKill();
                break;
            case RecordType.KillBoss:
                PlatformAchievements.ReportBossKill();
                break;
            case RecordType.ClearHardStage:
                PlatformAchievements.ReportHardClear();
                break;
        }
    }

    private RecordInfoData FindOrAdd(RecordType type, int defaultValue)
    {
        if (_data.Find(type) is { } known)
            return known;
        var entry = new RecordInfoData { recordType = type, record = defaultValue };
        _data.records.Add(entry);
        return entry;
    }
}
