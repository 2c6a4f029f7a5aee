namespace Game.Data.Progress;

/// <summary>
/// Runs the race of the player's combat rate against made-up rivals. They play in sessions spread over the day; the sessions since the last
/// look are worked out when the player looks at the race.
/// </summary>
public readonly struct RankingDataWrapper(RankingData data)
{
    private const int RivalCount = 6;

    private readonly RankingData _data = data;

    private static ITableStore Tables => DataBase.Current.Tables;

    private static IRandom Random => Framework.GetInstance().GetRandom();

    // The player's power in the best gear that he has. With that in the gear that he wears, a change of clothes would win the race.
    private static int CombatRate => DataBase.Current.GetRecord().GetRecord(RecordType.CombatRate, 0) + DataBase.Current.GetLobby().GetEquipment().GetSpareCombat();

    public RankingState GetState()
    {
        if (_data.hold || !Tables.FindRankingByCombat(CombatRate).IsValid())
            return RankingState.Locked;
        if (_data.bots.Count == 0)
            return RankingState.Ready;
        var goal = _data.goal;
        return _data.bots.Exists(bot => bot.currentRating >= goal) ? RankingState.End : RankingState.Doing;
    }

    public int GetId() => _data.id;

    public int GetStart() => _data.start;

    public int GetGoal() => _data.goal;

    public int GetChangeRank() => _data.changeRank;

    public IEnumerable<BotDataWrapper> GetBots() => _data.bots.Select(bot => new BotDataWrapper(bot));

    public BotDataWrapper GetBot(int index) => new(index < _data.bots.Count ? _data.bots[index] : null);

    /// <summary>How much of the way from the start to the goal of the race a rating has covered; 1 at the goal.</summary>
    public float GetProgress(float rating) =>
        rating > _data.start && _data.goal > _data.start ? (rating - _data.start) / (_data.goal - _data.start) : 0;

    public void StartRace()
    {
        var (combatRate, row) = (CombatRate, Tables.FindRankingByCombat(CombatRate));
        if (!row.IsValid())
            return;
        _data.Reset();
        _data.id = row.Id;
        _data.start = combatRate / 100 * 100;
        _data.goal = _data.start + row.Goal;
        _data.growth = row.GrowthComabatPerSession;
        _data.bots.Add(new BotData { nickname = "Player", currentRating = combatRate, prevRating = _data.start });
        foreach (var rival in PickRivals(row.Group).OrderBy(_ => Random.Range(0f, 1f)).ToList())
        {
            var bot = new BotData { nickname = $"Bot{rival.Id}", rowId = rival.Id, currentRating = _data.start + Random.Range(0, 99), prevRating = _data.start };
            _data.bots.Add(bot);
            PlanSession(bot, rival);
        }
    }

    /// <summary>Plays all sessions of the rivals since the race was last looked at.</summary>
    public void Advance()
    {
        if (_data.bots.Count == 0 || _data.hold || GetState() == RankingState.End)
            return;
        var (now, player) = (DataBase.Current.Now, _data.bots[0]);
        var oldRank = player.rank;
        (player.currentRating, player.nextAt) = (CombatRate, now.Ticks);
        if (player.currentRating >= _data.goal)
        {
            player.currentRating = _data.goal;
            Rank();
            return;
        }
        while (FindNextSession(now) is { } bot)
        {
            PlaySession(bot);
            if (bot.currentRating < _data.goal)
                continue;
            bot.currentRating = _data.goal;
            break;
        }
        Rank();
        if (_data.changeRank == 0 && oldRank > 0)   // in the first ranking there is no earlier rank to compare with
            _data.changeRank = oldRank - player.rank;
    }

    /// <summary>Ends the race. No new one begins before <see cref="ReleaseHold"/>.</summary>
    public void EndRace()
    {
        _data.Reset();
        _data.hold = true;
    }

    public void ReleaseHold() => _data.hold = false;

    public void ClearChangeRank() => _data.changeRank = 0;

    // Picks one bot of the type Rival and one of the type Chaser if the group has them, then others. In a small group the same row may be picked several
    // times.
    private static List<RowBot> PickRivals(int group)
    {
        var candidates = BotQueries.GetBotsOfGroup(Tables, group).Distinct().ToList();
        if (candidates.Count == 0)
            return [];
        var first = candidates.Find(row => row.BotType == BotType.Rival) is { Id: > 0 } rival ? rival : candidates[0];
        var others = candidates.Where(row => row.Id != first.Id).ToList();
        var second = others.Find(row => row.BotType == BotType.Chaser) is { Id: > 0 } chaser ? chaser : others.FirstOrDefault();
        var picked = new List<RowBot> { first };
        if (second.IsValid())
            picked.Add(second);
        picked.AddRange(others.Where(row => row.Id != second.Id).Take(RivalCount - 2));
        for (var i = 0; picked.Count < RivalCount; i++)
            picked.Add(picked[i]);
        return picked;
    }

    // Leaves out rivals that are gone from the tables or never play: with them the race would never move on.
    private BotData? FindNextSession(DateTime now)
    {
        BotData? next = null;
        foreach (var bot in _data.bots)
        {
            if (bot.rowId != 0 && bot.nextAt < now.Ticks && (next == null || bot.nextAt < next.nextAt) && Tables.FindBot(bot.rowId).DailySession > 0)
                next = bot;
        }
        return next;
    }

    private void PlaySession(BotData bot)
    {
        var row = Tables.FindBot(bot.rowId);
        var lead = GetLead(bot);
        var growth = _data.growth + Random.Range(-(_data.growth / 4), _data.growth / 4);
        var power = NumberFormat.PerMilleToFloat(row.GrowthPower);
        bot.currentRating += (int)(growth * row.BotType switch
        {
            BotType.Rival when lead < 1 => power + Random.Range(0.8f, 1.3f),
            BotType.Chaser when lead > 1 => 0,
            BotType.Chaser when lead < 0.8f => power + Random.Range(0.5f, 1f),
            _ => power,
        });
        PlanSession(bot, row);
    }

    /// <summary>The rival's progress compared with the player's; below 1 the rival is behind.</summary>
    private float GetLead(BotData bot)
    {
        var (own, player) = (GetProgress(bot.currentRating), GetProgress(_data.bots[0].currentRating));
        return own > 0 && player > 0 ? own / player : 0;
    }

    private void PlanSession(BotData bot, RowBot row)
    {
        if (row.DailySession <= 0)
            return;
        var last = bot.nextAt > 0 ? new DateTime(bot.nextAt) : DataBase.Current.Now;
        var next = last.AddHours(24f / row.DailySession * (0.6f + (0.8f * Random.Range(0f, 1f))));
        // The player's main rival skips its sleep while it is behind him.
        if (row.IsSleeping(next.Hour) && (row.BotType != BotType.Rival || bot.currentRating >= _data.bots[0].currentRating))
            next = next.AddHours(row.SleepEndHour - next.Hour + (next.Hour > row.SleepEndHour ? 24 : 0)).AddMinutes(Random.Range(0, 60));
        bot.nextAt = next.Ticks;
    }

    private void Rank()
    {
        BotData? before = null;
        var place = 1;
        foreach (var bot in _data.bots.OrderByDescending(bot => bot.currentRating))
        {
            bot.rank = before?.currentRating == bot.currentRating ? before.rank : place;
            before = bot;
            place++;
        }
    }
}

public enum RankingState
{
    Locked = 0,
    Ready = 1,
    Doing = 2,
    End = 3,
}
