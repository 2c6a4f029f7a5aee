namespace Game.Data.WorldMap;

/// <summary>Opens the areas of the second world one after the other, each when all dungeons of the area before are cleared.</summary>
public sealed class AreaDataWrapper(AreaData data)
{
    private readonly AreaData _data = data;

    private static ITableStore Tables => DataBase.Current.Tables;

    public int GetCurrentArea() => _data.currentArea;

    public void OpenFirstArea()
    {
        if (_data.currentArea > 0)
            return;
        var first = Tables.FindRow<RowDungeonArea>(row => row.Condition < 1);
        if (first.IsValid())
            SetArea(first.Area, pendingOpenArea: 0);
    }

    /// <summary>Notes a cleared dungeon of the current area, and moves on to the next area when it was the last one.</summary>
    public void OnDungeonCleared(int dungeonId)
    {
        var dungeon = Tables.FindDungeon(dungeonId);
        if (!IsInSecondWorld(dungeon) || _data.currentArea <= 0 || dungeon.Area != _data.currentArea)
            return;
        if (!_data.clearDungeonIds.Contains(dungeonId))
            _data.clearDungeonIds.Add(dungeonId);
        var next = FindArea(_data.currentArea).Next;
        if (next >= 1 && AreAllDungeonsCleared())
            SetArea(next, pendingOpenArea: next);
    }

    public bool AreAllDungeonsCleared()
    {
        if (_data.currentArea <= 0)
            return false;
        // Side dungeons of the first world can have the same area number, but need not be cleared to open the next area.
        var dungeons = Tables.FindRows<RowDungeon>(row => row.Area == _data.currentArea && IsInSecondWorld(row));
        return dungeons.Any() && dungeons.All(row => _data.clearDungeonIds.Contains(row.Id));
    }

    public bool IsEarlierArea(int area) =>
        area > 0 && _data.currentArea > 0 && area != _data.currentArea && WalkBack().Any(row => row.Condition == area);

    public bool IsAreaReached(int area) => area > 0 && (area == _data.currentArea || IsEarlierArea(area));

    public bool IsDungeonCleared(int dungeonId)
    {
        var dungeon = Tables.FindDungeon(dungeonId);
        if (!IsInSecondWorld(dungeon))
            return false;
        return IsEarlierArea(dungeon.Area) || (dungeon.Area == _data.currentArea && _data.clearDungeonIds.Contains(dungeonId));
    }

    /// <summary>The last area reached that an update has not locked; 0 when there is none.</summary>
    public int GetOpenArea() => WalkBack().FirstOrDefault(row => !row.Lock).Area;

    public bool HasPendingOpenArea() => GetPendingOpenArea() > 0;

    public int GetPendingOpenArea() => _data.pendingOpenArea;

    public void ClearPendingOpenArea() => _data.pendingOpenArea = 0;

    private static RowDungeonArea FindArea(int area) => Tables.FindDungeonArea(area);

    private static bool IsInSecondWorld(RowDungeon dungeon) => dungeon.IsValid() && dungeon.WorldType != WorldType.World1;

    private void SetArea(int area, int pendingOpenArea)
    {
        (_data.currentArea, _data.pendingOpenArea) = (area, pendingOpenArea);
        _data.clearDungeonIds.Clear();
    }

    /// <summary>The current area, then those before it.</summary>
    private IEnumerable<RowDungeonArea> WalkBack()
    {
        for (var row = FindArea(_data.currentArea); row.IsValid(); row = FindArea(row.Condition))
            yield return row;
    }
}
