namespace AutoPlayer;

/// <summary>Marks all lessons as completed, including those without any text.</summary>
public static class KnownLessons
{
    public static void Complete()
    {
        foreach (var id in Enumerable.Range(1, 30).Concat(Enumerable.Range(1101, 920)).Concat([Lesson.SkyWatchSeen, Lesson.VaultSeen, Lesson.MineCartSeen, Lesson.SecondWorld]))
            DataBase.Current.GetTutorial().Complete(id);
    }
}
