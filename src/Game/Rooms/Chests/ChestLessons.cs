using Game.UI.Common;

namespace Game.Rooms.Chests;

/// <summary>The lessons that a new player gets after opening the first chests.</summary>
internal static class ChestLessons
{
    public static void Teach(IPoolable chest)
    {
        if (DataBase.Current.IsTutorialDungeon())
        {
            chest.TeachOnce(Lesson.Loot);
            return;
        }
        var stage = DataBase.Current.GetDungeon().GetStage();
        var room = stage.GetCurrentRoom().GetRoomType();
        if (room == RoomType.Boss)
            chest.TeachOnce(Lesson.FirstBoss);
        else if (stage.GetStage() == 1 && room == RoomType.Goal && DataBase.Current.GetRecord().GetRecord(RecordType.TopDungeon, 0) == 0)
            chest.TeachOnce(Lesson.FirstGoal);
    }
}
