using Game.UI.Common;

namespace Game.Rooms.Chests;

/// <summary>What a new player learns after opening the first chests.</summary>
internal static class ChestLessons
{
    public static void Teach(IPoolable chest)
    {
        if (DataBase.Current.IsTutorialDungeon())
        {
            chest.TeachOnce(Lesson.Loot);
            return;
        }
        if (DataBase.Current.GetRecord().GetRecord(RecordType.TopDungeon, 0) > 0)
            return;
        var stage = DataBase.Current.GetDungeon().GetStage();
        var room = stage.GetCurrentRoom().GetRoomType();
        if (stage.GetStage() == 1 && room == RoomType.Goal)
            chest.TeachOnce(Lesson.FirstGoal);
    }
}
