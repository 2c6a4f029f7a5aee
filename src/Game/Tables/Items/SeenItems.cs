namespace Game.Tables.Items;

/// <summary>Which items the player has looked at on this device. All others are marked as new.</summary>
public static class SeenItems
{
    public static bool Has(int id) => Runtime.Current.Settings.Has(KeyOf(id));

    public static void Add(int id) => Runtime.Current.Settings.SetInt(KeyOf(id), 1);

    private static string KeyOf(int id) => $"AcquireEquip_{id}";
}
