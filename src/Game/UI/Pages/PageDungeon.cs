using System.Numerics;
using Game.Play;
using Game.UI.Battle;

namespace Game.UI.Pages;

/// <summary>One visit of a room: it is loaded, and goes on where it was left.</summary>
public sealed class PageDungeon : PageActivity
{
    private const int WalkTutorial = 2;

    private readonly List<Vector3> spawnPositions = [];
    private PageDungeonControls? controls;

    private UIPageDungeon? PlayScreen => this.GetUIManager()?.FindPage<UIPageDungeon>();

    private static DungeonDataWrapper Run => DataBase.Current.GetDungeon();

    /// <summary>Where monsters and chests stand; surprises appear there.</summary>
    public void AddSpawnPosition(Vector3 position) => spawnPositions.Add(position);

    protected override async Task OnEnter()
    {
        await base.OnEnter();
        if (this.GetMode<DungeonMode>() is not { } mode)
            return;
        var stage = Run.GetStage();
        await mode.LoadRoom(stage.GetPosX(), stage.GetPosY());
        stage.GetCurrentRoom().ClearFog();
        if (PlayScreen is { } screen && mode.Player is { } hero)
        {
            controls = new PageDungeonControls(mode, screen, hero);
            hero.RefreshWeaponHud();
            screen.Minimap.SetUp();
        }
        if (Run.GetHero().GetHealth() > 0)
        {
            this.GetGameCamera()?.UseDungeonCamera();
            Restore(mode, stage.GetCurrentRoom().GetRoomState());
        }
        else
        {
            mode.Player?.Dead();
        }
        PlayScreen?.Close();
        this.GetUIManager()?.HideLoading();
        await PlayLanding(mode);

        PlayScreen?.Open();
        if (Run.IsEnd())
            mode.ChangePage<PageDungeonResult>();
        await Wait.NextFrame();
        PlayScreen?.Joystick.Stop();
        if (mode.Player != null)
            mode.Player.NoDamage = false;
    }

    protected override void OnUpdate(float deltaTime) { }

    protected override Task OnLeave()
    {
        if (this.GetPlayer() is { } hero)
        {
            hero.NoDamage = true;   // nothing hurts between two rooms
            hero.StopMove();
        }
        this.GetSoundManager()?.ClearAfx();
        DataBase.Current.GetTutorial().Complete(WalkTutorial);
        controls?.Release();
        controls = null;
        spawnPositions.Clear();
        return Task.CompletedTask;
    }

    // Whoever changes a weapon of the hero lets go of the old one first and shows the new one after.
    internal void BindMovingWeapon() => controls?.BindMovingWeapon();

    internal void UnbindMovingWeapon() => controls?.UnbindMovingWeapon();

    internal void BindFixedWeapon() => controls?.BindFixedWeapon();

    internal void UnbindFixedWeapon() => controls?.UnbindFixedWeapon();

    internal void BindThrowWeapon() => controls?.BindThrowWeapon();

    internal void UnbindThrowWeapon() => controls?.UnbindThrowWeapon();

    // Only when the player has just chosen the dungeon, not when he goes on with a run.
    private static async Task PlayLanding(DungeonMode mode)
    {
        var settings = Runtime.Current.Settings;
        if (!settings.Has("EnterDungeon"))
            return;
        settings.Delete("EnterDungeon");
        settings.Save();
        if (DungeonQueries.FindDungeon(DataBase.Current.Tables, Run.GetStage().GetDungeon()).DungeonSubType != DungeonSubType.Helicopter)
            await (mode.HelicopterCutScene?.PlayEnterWithAttack(null) ?? Task.CompletedTask);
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
