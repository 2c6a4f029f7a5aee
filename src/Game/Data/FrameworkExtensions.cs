namespace Game.Data;

public static class FrameworkExtensions
{
    /// <summary>Only for what lives after the start: before it there is none.</summary>
    public static DataBase GetDataBase(this IPoolable obj) => obj.GetFramework()?.GetService<DataBase>()!;
}
