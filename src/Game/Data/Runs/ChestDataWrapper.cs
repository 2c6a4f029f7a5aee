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

    /// <summary>True for the first who asks whether a chest comes at all. What he finds out holds for the stage.</summary>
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
