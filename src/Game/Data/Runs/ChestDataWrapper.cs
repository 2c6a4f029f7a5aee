namespace Game.Data.Runs;

/// <summary>Remembers which chests of a room have been opened.</summary>
public readonly struct ChestDataWrapper(ChestData data, int posX, int posY)
{
    private readonly ChestData _data = data;
    private readonly int _posX = posX;
    private readonly int _posY = posY;

    public bool IsOpened(int id)
    {
        foreach (var chest in _data.chestStateDatas)
        {
            if (chest.posX == _posX && chest.posY == _posY && chest.id == id)
                return true;
        }
        return false;
    }

    /// <summary>
    /// Whether the stage has not yet decided if this chest appears. Only the first call returns true, and its caller decides for the whole stage. Saves keep
    /// this as an opened chest with the negative id.
    /// </summary>
    public bool TryDraw(int id)
    {
        if (IsOpened(-id))
            return false;
        Open(-id);
        return true;
    }

    public void Open(int id)
    {
        if (!IsOpened(id))
            _data.chestStateDatas.Add(new ChestStateData { posX = _posX, posY = _posY, id = id });
    }
}
