using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Dungeons;

/// <summary>A row of dungeons that the player can scroll. When it stops, the dungeon in the middle is chosen.</summary>
public sealed class UIDungeonList : UIObject
{
    public required ScrollView scrollSnap;
    public required UIDungeon prefab;

    private Cells<UIDungeon> Dungeons => field ??= new(prefab);

    protected override void Init()
    {
        prefab.Close();
        scrollSnap.Stopped += Choose;
    }

    public void SetUp(IEnumerable<int> dungeonIds)
    {
        Dungeons.Clear();
        foreach (var id in dungeonIds)
            Dungeons.Add().SetUp(id);
        scrollSnap.Stops = Dungeons.Count;
    }

    private void Choose(int index, int previous)
    {
        DataBase.Current.GetRecord().SetRecord(RecordType.CurrentDungeon, Dungeons[index].DungeonId);
        Log.Info($"[Dungeons] {index} {previous}");
    }
}
