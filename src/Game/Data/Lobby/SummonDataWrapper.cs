namespace Game.Data.Lobby;

/// <summary>Reads and changes the progress of one kind of summon.</summary>
public readonly struct SummonDataWrapper(SummonData? data)
{
    private readonly SummonData? _data = data;

    public int GetExp() => _data?.exp ?? 0;

    public void AddExp(int exp) => _data!.exp = MathUtil.Add(_data.exp, exp);

    public void ResetExp() => _data!.exp = 0;
}
