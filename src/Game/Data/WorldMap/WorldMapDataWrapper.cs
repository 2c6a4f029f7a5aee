namespace Game.Data.WorldMap;

public sealed class WorldMapDataWrapper(WorldMapData data)
{
    private readonly WorldMapData _data = data;

    private static DataBase Save => DataBase.Current;

    public AreaDataWrapper GetArea() => new(_data.areaData);

    /// <summary>The stars and best time of a dungeon. Their record is made when there is none yet.</summary>
    public DungeonStarDataWrapper GetDungeonStar(int dungeonId) =>
        new(_data.dungeonStars.FindOrAdd(star => star.DungeonId == dungeonId, () => DungeonStarData.Default(dungeonId)));

    public int GetTotalStars() => _data.dungeonStars.Sum(star => new DungeonStarDataWrapper(star).GetStarCount());

    /// <summary>Gives the dungeon its stars and its time after a run was won.</summary>
    /// <returns>whether the run was the fastest so far</returns>
    public bool BookRun(int dungeonId, int playSec, bool isFirstTry)
    {
        var row = Save.Tables.FindStar(dungeonId);
        if (!row.IsValid())
            return false;
        var stars = GetDungeonStar(dungeonId);
        var (before, record) = (stars.GetStarCount(), stars.GetRecordSec());
        stars.UpdateRecordSec(playSec);
        stars.SetStar1();
        if (isFirstTry)
            stars.SetStar2();
        if (row.StarSec >= playSec)
            stars.SetStar3();
        if (stars.GetStarCount() > before)
            Runtime.Current.Settings.SetInt(StoredNotes.NewStar, dungeonId);
        if (record > playSec)
            Runtime.Current.Settings.SetInt(StoredNotes.BestTime, dungeonId);
        Save.GetRecord().SetRecord(RecordType.StarCount, GetTotalStars());
        // The note stays on this device, and the run may have been played on another one.
        return Runtime.Current.Settings.GetInt(StoredNotes.BestTime) == dungeonId && stars.GetRecordSec() == playSec;
    }

    /// <summary>The first dungeon within reach that still has a star to earn, else the last one cleared.</summary>
    public int GetSuggestedDungeon()
    {
        var current = Save.GetRecord().GetRecord(RecordType.CurrentDungeon, 1);
        var reach = Math.Min(current, Save.GetRecord().GetRecord(RecordType.TopDungeon, 0));
        var open = _data.dungeonStars.Where(star =>
            star.DungeonId <= reach && new DungeonStarDataWrapper(star).GetStarCount() < DungeonStarDataWrapper.MostStars);
        return open.Any() ? open.Min(star => star.DungeonId) : Math.Max(1, current - 1);
    }

    /// <summary>A dungeon before the suggested one with a star that the player has not earned yet; 0 when there is none.</summary>
    public int FindEasierStar()
    {
        var dungeon = GetSuggestedDungeon();
        return dungeon != Save.GetRecord().GetRecord(RecordType.CurrentDungeon, 0) && GetDungeonStar(dungeon).GetStarCount() < DungeonStarDataWrapper.MostStars ? dungeon : 0;
    }

    /// <summary>The first dungeon that still has a star to win, once the player has cleared all dungeons that have stars; else 0.</summary>
    public int FindMissingStar()
    {
        var stars = Save.Tables.GetRows<RowStar>();
        return Save.GetRecord().GetRecord(RecordType.TopDungeon, 0) < stars.Max(row => row.Id) ? 0
            : stars.FirstOrDefault(row => GetDungeonStar(row.Id).GetStarCount() < DungeonStarDataWrapper.MostStars).Id;
    }

    /// <summary>The expedition with that id. Its record is made when there is none yet.</summary>
    public ProbeDataWrapper GetProbe(int probeId)
    {
        foreach (var probe in _data.probes)   // a loop instead of a query, because the map asks in every frame
        {
            if (probe.Id == probeId)
                return new ProbeDataWrapper(probe);
        }
        var added = ProbeData.Default(probeId);
        _data.probes.Add(added);
        return new ProbeDataWrapper(added);
    }

    public IEnumerable<ProbeDataWrapper> GetProbes() => _data.probes.Select(probe => new ProbeDataWrapper(probe));

    public bool IsHeroOnProbe(int heroId) => _data.probes.Exists(probe => probe.HeroIds.Contains(heroId));

    /// <summary>Refills what the player gets every day: rewarded advertisements and keys of the side dungeons.</summary>
    public void RefreshDaily()
    {
        var (record, configs) = (Save.GetRecord(), Configs.Current);
        if (IsDue(ScheduleDataId.AdIdleDungeon))
            record.SetRecord(RecordType.AdsIdleDungeon, configs.adsIdleDungeon);
        if (IsDue(ScheduleDataId.AdsDungeonEnter))
            record.SetRecord(RecordType.AdsDungeonChest, configs.adsDungeonChest);
        if (!IsDue(ScheduleDataId.SubDungeonKey))
            return;
        record.SetRecord(RecordType.AdsHelicopter, configs.adsSubDungeon);
        record.SetRecord(RecordType.AdsBigPig, configs.adsSubDungeon);
        record.SetRecord(RecordType.AdsTreasure, configs.adsSubDungeon);
        var inventory = Save.GetLobby().GetInventory();
        foreach (var key in SubDungeonKeyQueries.GetSubDungeonKeys(Save.Tables))
        {
            var missing = key.GetMaxAmount() - inventory.GetAmount(key.Id);
            if (missing > 0)
                inventory.AddItem(key.Id, missing);
        }
    }

    private static bool IsDue(ScheduleDataId id)
    {
        var schedule = Save.GetSchedule().GetSchedule(id);
        if (!schedule.IsPassed())
            return false;
        schedule.SetToTomorrow();
        return true;
    }
}
