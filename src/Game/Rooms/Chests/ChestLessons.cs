using Game.UI.Common;

namespace Game.Rooms.Chests;

/// <summary>What a new player learns after opening the first chests.</summary>
internal static class ChestLessons
{
    private const int FirstChest = 16;
    private const int FirstGoal = 5;

    public static void Teach(IPoolable chest)
    {
        if (DataBase.Current.IsTutorialDungeon())
        {
            chest.TeachOnce(FirstChest);
            return;
        }
        if (DataBase.Current.GetRecord().GetRecord(RecordType.TopDungeon, 0) > 0)
            return;
        var stage = DataBase.Current.GetDungeon().GetStage();
        var room = stage.GetCurrentRoom().GetRoomType();
        if (stage.GetStage() == 1 && room == RoomType.Goal)
            chest.TeachOnce(FirstGoal);
    }
}
