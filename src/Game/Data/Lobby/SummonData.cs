/*
 * Keeps the exp of one summon; LobbyDataWrapper.GetSummon adds missing records.
 */
namespace Game.Data.Lobby;

public sealed class SummonData
{
    public int summonId;
    public int exp;

    public static SummonData Default(int id) => new() { summonId = id };
}
