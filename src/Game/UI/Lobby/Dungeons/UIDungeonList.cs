using Engine.UI;

namespace Game.UI.Lobby.Dungeons;

/// <summary>Dungeons side by side. The one on which the list comes to rest is where the hero is.</summary>
public sealed class UIDungeonList : UIObject
{
    public required ScrollView scrollSnap;
    public required UIDungeon prefab;

    private readonly List<UIDungeon> dungeons = [];

    protected override void Init()
    {
        base.Init();
        prefab.Close();
        scrollSnap.Stopped += Choose;
    }

    public void SetUp(IEnumerable<int> dungeonIds)
    {
        foreach (var dungeon in dungeons)
            dungeon.Entity.Destroy();
        dungeons.Clear();
        foreach (var id in dungeonIds)
        {
            var dungeon = prefab.Entity.Copy().Get<UIDungeon>()!;
            dungeons.Add(dungeon);
            dungeon.Open();
            dungeon.SetUp(id);
        }
        scrollSnap.Stops = dungeons.Count;
    }

    private void Choose(int index, int previous)
    {
        DataBase.Current.GetRecord().SetRecord(RecordType.CurrentDungeon, dungeons[index].DungeonId);
        Log.Info($"{index} {previous}");
    }
}
