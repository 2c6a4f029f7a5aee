namespace Game.Data.Lobby;

/// <summary>Turns the fortune wheel, once a day, and keeps what the last turn gave.</summary>
public sealed class FortuneDataWrapper(FortuneData data)
{
    private const int EntriesToUnlock = 4;
    private const int OpeningHour = 6;

    private readonly FortuneData _data = data;

    private static bool HasEntered => DataBase.Current.GetRecord().GetRecord(RecordType.EnterDungeon, 0) >= EntriesToUnlock;

    private static ScheduleInfoDataWrapper NextTurn => DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.Fortune);

    private static ScheduleInfoDataWrapper Opening => DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.FortuneOpenWait);

    /// <summary>Whether the wheel is open: the player has entered enough dungeons, and a night has passed since.</summary>
    public bool IsOpen() => HasEntered && Opening.IsPassed();

    public TimeSpan GetRemainTime() => NextTurn.GetAt() - DataBase.Current.Now;

    public bool CanRun() => GetRemainTime() <= TimeSpan.Zero;

    /// <summary>Uses up today's turn and clears the luck of the last one; false when there is no turn left today.</summary>
    public bool Run()
    {
        if (!CanRun())
            return false;
        _data.BuffId = _data.ItemId = _data.ItemAmount = 0;
        NextTurn.SetAt(DataBase.Current.Now.Date.AddDays(1));
        _data.Exp++;
        return true;
    }

    /// <summary>Unlocks the wheel after some dungeon entries; it then opens on the next morning.</summary>
    public void CheckUnlock()
    {
        if (_data.Exp >= 1)
            _data.Ready = true;
        if (_data.Ready || _data.Exp < 0 || !HasEntered)
            return;
        Opening.SetAt(DataBase.Current.Now.Date.AddDays(1).AddHours(OpeningHour));
        _data.Ready = true;
    }

    /// <summary>Turns the wheel; false when there is no turn left today. It brings either luck for the day or an item.</summary>
    /// <param name="drop">the item, which the caller gives to the player; empty when the wheel brought luck</param>
    public bool Turn(out Drop drop)
    {
        drop = default;
        var (tables, level) = (DataBase.Current.Tables, GetLevel());
        if (!Run())
            return false;
        var row = FortuneQueries.PickFortune(tables, level);
        if (row.Type == FortuneType.Buff)
            SetBuff(row.PickId);
        else if (ItemDropQueries.RollDrops(tables, row.PickId).FirstOrDefault() is { Id: > 0 } won)
            SetItem((drop = won).Id, won.Amount);
        return true;
    }

    public int GetLevel()
    {
        FortuneLevelQueries.GetLevelByExp(DataBase.Current.Tables, _data.Exp, out var level, out _, out _);
        return level;
    }

    public int GetExp() => _data.Exp;

    public bool HasBuff() => _data.BuffId > 0;

    public int GetBuffId() => _data.BuffId;

    public void SetBuff(int buffId) => _data.BuffId = buffId;

    public bool HasItem() => _data.ItemId > 0;

    public int GetItemId() => _data.ItemId;

    public int GetItemAmount() => _data.ItemAmount;

    public void SetItem(int itemId, int amount) => (_data.ItemId, _data.ItemAmount) = (itemId, amount);
}
