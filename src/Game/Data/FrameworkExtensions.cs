namespace Game.Data;

public static class FrameworkExtensions
{
    /// <summary>
    /// The player's data; null while there is no player. For code that also runs without one, such as a view. All other code uses <see
    /// cref="DataBase.Current"/>.
    /// </summary>
    public static DataBase? GetDataBase(this IPoolable obj) => obj.GetService<DataBase>();
}
