using System.Reflection;

namespace Game.Tests.Data;

/// <summary>Gives tests the save in use, which is private in the game.</summary>
internal static class CurrentSave
{
    private static readonly PropertyInfo property = typeof(DataBase).GetProperty("Data", BindingFlags.Instance | BindingFlags.NonPublic)!;

    public static UserData Data => (UserData)property.GetValue(DataBase.Current)!;
}
