using System.Numerics;
using Game.Play;

namespace Game.UI.Pages;

/// <summary>One visit of a room: it is loaded, and goes on where it was left.</summary>
public sealed class PageDungeon : PageActivity
{
    private readonly List<Vector3> spawnPositions = [];
    private UIJoystick? stick;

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
        await GetFramework().LoadScene(DungeonUIScene.Key);
        stick = Runtime.Current.Scenes.Find<UIJoystick>();
        if (stick != null)
        {
            stick.OnDirection += Steer;
            stick.OnDoubleTap += Dash;
        }
        this.GetGameCamera()?.UseDungeonCamera();
        this.GetUIManager()?.HideLoading();
    }

    protected override void OnUpdate(float deltaTime) { }

    protected override async Task OnLeave()
    {
        if (stick != null)
        {
            stick.OnDirection -= Steer;
            stick.OnDoubleTap -= Dash;
        }
        if (this.GetPlayer() is { } hero)
        {
            hero.NoDamage = true;   // nothing hurts between two rooms
            hero.StopMove();
        }
        spawnPositions.Clear();
        await GetFramework().UnloadScene(DungeonUIScene.Key);
    }

    private void Steer(Vector2 direction) => this.GetPlayer()?.SetMoveInput(new Vector3(direction, 0));

    private void Dash(Vector2 direction) => this.GetPlayer()?.Dash(new Vector3(direction, 0));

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
