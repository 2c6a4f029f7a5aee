using System.Numerics;
using Game.Cameras;
using Game.Fights.Characters;
using Game.Fights.Weapons;
using Game.Play;
using Game.Rooms.Doors;
using Game.Rooms.Giant;
using Game.Rooms.Goals;
using Game.UI.Battle;

namespace Game.Start.Practice;

/// <summary>The mode of the practice room: one room without a way out, where nothing can be won.</summary>
public sealed class PracticeMode : DungeonMode
{
    private const float DeadSec = 1.5f;

    protected override async Task OnEnter()
    {
        var setup = Runtime.Current.Scenes.Find<APracticeRoom>()?.Setup ?? new PracticeSetup();
        await GetFramework().LoadScene(setup.Room);
        foreach (var door in Runtime.Current.Scenes.FindAll<ADoor>())
            door.OnRoomStart();   // shuts the door
        Runtime.Current.Scenes.Find<ASave>()?.Entity.SetActive(false);   // there is nothing to save in the practice room
        AddNodes();
        var camera = this.GetGameCamera() ?? AddCamera();
        await base.OnEnter();
        if (Player is not { } hero)
            return;
        camera.UseDungeonCamera();
        camera.Transform.Position = hero.GetCenterPosition();
        hero.NoDamage = false;
        hero.RefreshWeaponHud();
        if (setup.HasGiant)
            await WakeGiant(setup.Room);
    }

    protected override Task LoadScenes()
    {
        Runtime.Current.Scenes.Persistent.Add(Runtime.Current.Layouts.Build<HUD>().Entity);
        Runtime.Current.Scenes.Persistent.Add(Runtime.Current.Layouts.Build<UIHeadShot>().Entity);
        return Task.CompletedTask;
    }

    protected override void BeginStage() { }

    protected override void OnPlayerDead(ACharacter hero) => Revive().Forget();

    private async Task Revive()
    {
        await Wait.Seconds(DeadSec, Token);
        Player?.Respawn();
    }

    private async Task WakeGiant(string room)
    {
        await GetFramework().LoadScene(room + "/design");
        if (Runtime.Current.Scenes.Find<ABoss5>() is not { } giant)
            return;
        await giant.RoomSetup();
        giant.OnRoomStart();
    }

    // Adds the places where bosses let rocks fall and summon monsters.
    private void AddNodes()
    {
        foreach (var (x, y) in ((float, float)[])[(-3, 0), (3, 0), (0, 2), (0, -2)])
        {
            var node = new Entity("Node");
            node.Transform.Position = new Vector3(x, y, 0) + (Player?.Transform.Position ?? Vector3.Zero);
            node.Add(new AMapDamageNode());
            node.Add(new AMapSummonNode());
            Runtime.Current.Scenes.Persistent.Add(node);
        }
    }

    private static AGameCamera AddCamera()
    {
        var camera = CameraKit.Build();
        Runtime.Current.Scenes.Persistent.Add(camera.Entity);
        return camera;
    }
}
