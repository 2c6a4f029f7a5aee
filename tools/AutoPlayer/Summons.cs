namespace AutoPlayer;

internal static class Summons
{
    /// <summary>Whether there is enough of what the next one costs; gems are not spent.</summary>
    public static bool CanPay(int id) => DataBase.Current.GetLobby().GetSummon(id).CanPay();
}
