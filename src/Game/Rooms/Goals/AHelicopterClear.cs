using Game.Play;
using Game.Rooms.Monsters;
using Game.Rooms.Vehicles;
using Game.UI.Rooms;

namespace Game.Rooms.Goals;

/// <summary>Ends the dungeon by helicopter as soon as all its monsters are dead, and shows how many are left.</summary>
public sealed class AHelicopterClear : SceneObject, IRoomSetupable, IRoomStartListener, IRoomClearListener
{
    private UIHelicopterProgress? progressView;
    private int remaining;

    public Task RoomSetup()
    {
        progressView = this.GetUIManager().FindObject<UIHelicopterProgress>();
        var spawners = Entity.GetAllInChildren<AMonsterSpawner>();
        foreach (var spawner in spawners)
            spawner.OnDead += OnSpawnerDead;
        remaining = spawners.Count;
        progressView?.SetTotal(remaining);
        progressView?.SetCount(remaining);
        return Task.CompletedTask;
    }

    public void OnRoomStart() => progressView?.Open();

    public void OnRoomClear()
    {
        progressView?.Close();
        Leave().Forget();
    }

    private void OnSpawnerDead() => progressView?.SetCount(--remaining);

    private async Task Leave()
    {
        var mode = this.GetMode<DungeonMode>()!;
        using (InputBlock.Begin(this))
            await mode.ClearDungeon(helicopter: mode.GetCurrentPage() is PageHelicopter);   // who fought on foot is picked up
    }
}
