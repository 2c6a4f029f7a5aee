using System.Numerics;
using Game.Play;

namespace Game.UI.Pages;

/// <summary>One visit of a room: it is loaded, and goes on where it was left.</summary>
public sealed class PageDungeon : PageActivity
{
    private readonly List<Vector3> spawnPositions = [];

    /// <summary>Where monsters and chests stand; surprises appear there.</summary>
    public void AddSpawnPosition(Vector3 position) => spawnPositions.Add(position);

    protected override async Task OnEnter()
    {
        await base.OnEnter();
        if (this.GetMode<DungeonMode>() is not { } mode)
            return;
        var run = DataBase.Current.GetDungeon();
        var stage = run.GetStage();
        await mode.LoadRoom(stage.GetPosX(), stage.GetPosY());
        stage.GetCurrentRoom().ClearFog();
        if (run.GetHero().GetHealth() > 0)
            Restore(mode, stage.GetCurrentRoom().GetRoomState());
        else
            mode.Player?.Dead();
        if (mode.Player is { } hero)
            hero.NoDamage = false;
    }

    protected override void OnUpdate(float deltaTime) { }

    protected override Task OnLeave()
    {
        if (this.GetPlayer() is { } hero)
        {
            hero.NoDamage = true;   // nothing hurts between two rooms
            hero.StopMove();
        }
        spawnPositions.Clear();
        return Task.CompletedTask;
    }

    private static void Restore(DungeonMode mode, RoomState state)
    {
        switch (state)
        {
            case RoomState.Start:
                mode.StartRoom();
                break;
            case RoomState.Clear:
                mode.ClearRoom();
                break;
            case RoomState.Finish:
                mode.FinishRoom();
                break;
        }
    }
}
