using System.Reflection;

namespace Game.Tests.Data;

/// <summary>The save in use itself, which the game shows to nobody.</summary>
internal static class CurrentSave
{
    private static readonly PropertyInfo property = typeof(DataBase).GetProperty("Data", BindingFlags.Instance | BindingFlags.NonPublic)!;

    public static UserData Data => (UserData)property.GetValue(DataBase.Current)!;
}
