namespace Game.Data;

public static class FrameworkExtensions
{
    /// <summary>Null while there is no player, for what exists without one as well, such as a view. All others use <see cref="DataBase.Current"/>.</summary>
    public static DataBase? GetDataBase(this IPoolable obj) => obj.GetService<DataBase>();
}
