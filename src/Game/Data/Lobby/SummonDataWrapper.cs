/*
 * Derives a summon's level and cost from its saved exp, which reads as 0 without a record.
 */
namespace Game.Data.Lobby;

public readonly struct SummonDataWrapper(SummonData? data)
{
    private readonly SummonData? _data = data;

    public int GetExp() => _data?.exp ?? 0;

    public RowSummonLevel GetLevel() => DataBase.Current.Tables.FindSummonLevelByExp(_data?.summonId ?? 0, GetExp());

    public bool CanPay() => GetLevel() is var level && DataBase.Current.GetLobby().GetInventory().GetAmount(level.CostItemId) >= level.Cost;

    /// <summary>
    /// Needs a record: without one this throws, while GetExp gives 0.
    /// </summary>
    public void AddExp(int exp) => _data!.exp = MathUtil.Add(_data.exp, exp);

    public void ResetExp() => _data!.exp = 0;
}
