namespace AutoPlayer;

internal static class Summons
{
    /// <summary>Whether the player can pay for the next summon without gems.</summary>
    public static bool CanPay(int id) => DataBase.Current.GetLobby().GetSummon(id).CanPay();
}
