using System.Numerics;
using Engine.Tweens;
using Game.Cameras;
using Game.Fights;
using Game.Fights.Characters.Heroes;
using Game.Places.WorldMap;
using Game.Places.WorldMap.Nodes;
using Game.Places.WorldMap.Travel;
using Game.Play;
using Game.Sound;
using Game.UI.Common;
using Game.UI.Lobby.Entry;
using Game.UI.Lobby.Growth;
using Game.UI.Lobby.World;

namespace Game.UI.Pages;

/// <summary>The first page of the lobby: the hero stands on the world map, and the player sees what the last run has unlocked.</summary>
public sealed class PageWorldMap : PageActivity, ILobbyPage, IOverWorld
{
    private const float HeroScale = 0.74f;   // makes the hero fit the size of the buildings on the map

    private readonly MapTaps taps = new();
    private Task greetings = Task.CompletedTask;
    private DateTime greetedOn;

    public LobbyTabType Tab => LobbyTabType.Map;

    public bool IsMoving { get; private set; }

    public AWorldMap? WorldMap => this.GetMode<LobbyMode>()?.WorldMap;

    public UIPageLobbyWorld? View => this.GetUIManager().FindPage<UIPageLobbyWorld>();

    private UIGrowthStep? GrowthStep => this.GetUIManager().FindIfThere<UIPopupEnterDungeonNew>()?.growthStep;

    public async Task MoveTo(int dungeonId)
    {
        if (dungeonId == 0 || IsMoving || IsFinished())
            return;
        if (WorldMap?.FindNode(dungeonId) is not { } node || this.GetPlayer() is not { } hero)
        {
            Log.Error($"No progress dungeon : {dungeonId}");
            return;
        }
        IsMoving = true;
        Data.GetRecord().SetRecord(RecordType.CurrentDungeon, dungeonId);
        Runtime.Current.Settings.Delete(StoredNotes.Victory);
        WorldMap.HidePin();
        View?.HideForMove();
        await Wait.NextFrame(GetCancellationToken());
        WorldMap.ShowSelect(dungeonId);
        WorldMap.Haste.Begin(isKnown: true);
        WorldMap.FlyTo(hero.Transform.Position, node.Transform.Position, Arrive);
        await Wait.Until(() => !IsMoving, GetCancellationToken());

        void Arrive()
        {
            View?.RefreshDungeon();
            WorldMap?.Haste.End();
            WorldMap?.HideSelect();
            WorldMap?.ShowPin(dungeonId);
            IsMoving = false;
        }
    }

    public void FocusCurrentDungeon()
    {
        if (WorldMap?.FindNode(CurrentDungeon) is { } node)
            CameraMove(WorldMap.FindView(node.Transform.Position)).Forget();
    }

    public void OnTabAgain() => FocusCurrentDungeon();

    public async Task CameraMove(Vector3 to)
    {
        var blocking = this.GetUIManager().FindObject<UIBlocking>();
        blocking?.Open();
        try
        {
            await (this.GetGameCamera()?.ScrollTo(to, 3) ?? Task.CompletedTask);
        }
        finally
        {
            blocking?.Close();
        }
    }

    public void TravelToWorld(AWorldMapPortal portal)
    {
        var target = WorldTravel.FindDestination(portal.toWorldType);
        if (WorldMap is not { } map || this.GetPlayer() is not { } hero || target < 1)
            return;
        Data.GetRecord().SetRecord(RecordType.CurrentDungeon, target);
        Data.GetRecord().SetRecord(RecordType.CurrentWorld, (int)portal.toWorldType);
        IsMoving = true;
        map.HidePin();
        View?.HideForMove();
        map.MoveToWorld(hero.Transform.Position, portal.Transform.Position, () => GoThrough(portal, hero, map.Helicopter!).Forget());
    }

    // Lets the helicopter, with the hero inside, fly into the portal and become smaller.
    private async Task GoThrough(AWorldMapPortal portal, APlayer hero, AHelicopter helicopter)
    {
        const float Seconds = 0.7f;
        hero.Entity.SetActive(false);
        portal.PlaySound();
        await Tween.Move(helicopter.Transform, portal.gate.Transform.Position, Seconds)
            .Join(Tween.Scale(helicopter.Transform, 0.05f, Seconds)).Done();   // goes on even if the page is left: in the saved game, the hero is in the other world already
        this.GetGameFramework()?.GotoLobby();
    }

    protected override async Task OnEnter()
    {
        await base.OnEnter();
        this.GetSoundManager()?.PlayLobbyBgm();
        greetedOn = LastDay;
        if (TakeNote(StoredNotes.ToSummons))
        {
            this.GetMode<LobbyMode>()?.OpenSummonPage();
            return;
        }
        if (TakeNote(StoredNotes.ToTower))
        {
            this.GetMode<LobbyMode>()?.OpenTowerPage();
            return;
        }
        Data.RefreshOnLogin();
        await Wait.ForTime();
        PlaceHero();
        Listen();
        await Runtime.Current.WhenReady();
        this.GetUIManager().HideLoading();
        await OpenNextDungeon();
        if (World == WorldType.World1 && Data.GetRecord().ShouldOpenWorld2())
            await OpenSecondWorld();
        await OpenNextArea();
        await Wait.ForTime();
        View?.Open();
        View?.RefreshDungeon();   // in the same frame as the opening, so that the page never appears with an old dungeon name
        await WhenSeen();
        Greet();
    }

    protected override void OnUpdate(float deltaTime)
    {
        if (IsMoving || this.GetGameCamera() is not { } camera || this.GetUIManager().HasOpenPopup()
            || this.GetUIManager().FindObject<UIBlocking>() is { Entity.ActiveInHierarchy: true })
        {
            taps.PointAt(null);
            return;
        }
        if (greetings.IsCompleted && LastDay > greetedOn)
        {
            View?.RefreshPurchases();   // a new day has begun, so the shop has new offers
            Greet();
            return;
        }
        taps.Watch(this, camera);
    }

    protected override Task OnLeave()
    {
        if (this.GetPlayer() is { } hero)
        {
            hero.SetPhysicsPaused(false);
            hero.Transform.LocalScale = Vector3.One;
        }
        CeaseToListen();
        taps.PointAt(null);
        View?.Close();
        if (this.GetGameCamera() is { } camera)
            camera.hold = true;
        return Task.CompletedTask;
    }

    private static DataBase Data => DataBase.Current;

    private static WorldType World => (WorldType)Data.GetRecord().GetRecord(RecordType.CurrentWorld, 1);

    private static DateTime LastDay => Data.GetRecord().GetLoginAt().Date;

    private static int CurrentDungeon => Data.GetRecord().GetRecord(RecordType.CurrentDungeon, 0);

    private static bool TakeNote(string note)
    {
        var isThere = Runtime.Current.Settings.Has(note);
        Runtime.Current.Settings.Delete(note);
        return isThere;
    }

    private void Listen()
    {
        View?.OnClickNowNode += FocusCurrentDungeon;
        View?.PortalChosen += AskForTravel;
        View?.WentOn += GoOn;
        View?.PlaceChosen += Choose;
        View?.moveTopDungeonButton.Chosen += SetOut;
        GrowthStep?.StarChosen += SetOut;
    }

    private void CeaseToListen()
    {
        View?.OnClickNowNode -= FocusCurrentDungeon;
        View?.PortalChosen -= AskForTravel;
        View?.WentOn -= GoOn;
        View?.PlaceChosen -= Choose;
        View?.moveTopDungeonButton.Chosen -= SetOut;
        GrowthStep?.StarChosen -= SetOut;
    }

    private void AskForTravel(AWorldMapPortal portal) => MapTaps.AskForTravel(this, portal);

    private void Choose(AWorldMapNode node) => MapTaps.Choose(this, node);

    private void SetOut(int dungeonId) => MoveTo(dungeonId).Forget();

    private void GoOn(int dungeonId) => FlyToDoor(dungeonId).Forget();

    private async Task FlyToDoor(int dungeonId)
    {
        await MoveTo(dungeonId);
        this.GetMode<LobbyMode>()?.OpenCurrentDungeonEntry();
    }

    // Waits until the loading view has gone, which would hide the beginning of whatever is shown now. Does not wait when it comes back, for the next mode waits
    // for this page.
    private Task WhenSeen() => Wait.Until(() => !this.GetUIManager().IsCovered || this.GetUIManager().IsLoading, GetCancellationToken());

    private void Greet()
    {
        greetedOn = LastDay;
        greetings = new LobbyGreetings(this, GetCancellationToken()).Show();
        greetings.Forget();   // not awaited, as the player can leave the map while offers and news are still being shown
    }

    private void PlaceHero()
    {
        if (WorldMap is not { } map)
            return;
        map.SetUp();   // needed again, because the map may have been loaded before the views that float over it
        if (map.FindNode(CurrentDungeon) == null)
            Data.GetRecord().SetRecord(RecordType.CurrentDungeon, WorldTravel.FindStart(World));
        if (map.FindNode(CurrentDungeon) is not { } node)
            return;
        if (this.GetPlayer() is APlayer hero)
        {
            hero.Transform.Position = node.Transform.Position;
            hero.SetPhysicsPaused(true);
            hero.Transform.LocalScale = new Vector3(HeroScale);
        }
        map.ShowPin(CurrentDungeon);
        this.GetGameCamera()?.UseWorldCamera(map.FindView(node.Transform.Position), map.CameraCollider);
    }

    // Shows the places that the last cleared dungeon has unlocked, and flies the hero to the next dungeon. Happens only once for each dungeon.
    private async Task OpenNextDungeon()
    {
        var settings = Runtime.Current.Settings;
        if (!settings.Has(StoredNotes.NewDungeon) || WorldMap is not { } map)
            return;
        if (Data.GetWorldMap().GetArea().HasPendingOpenArea())
        {
            settings.Delete(StoredNotes.NewDungeon);   // it lies below a cloud, which is about to lift
            return;
        }
        var blocking = this.GetUIManager().FindObject<UIBlocking>();
        blocking?.Open();
        map.Haste.Begin(isKnown: true);
        try
        {
            map.PrepareOpening();
            await WhenSeen();
            await map.FirstOpenDungeon();
            await map.FirstOpenProbe();
            map.SetUp();   // new side runs simply appear on the map, as there is no animation for them
            var top = Data.Tables.FindDungeon(Data.GetRecord().GetRecord(RecordType.TopDungeon, 0));
            var next = Data.Tables.FindDungeon(top.NextDungeon);
            if (next.WorldType == WorldType.World1)
                await MoveTo(next.Id);
        }
        finally
        {
            if (!Runtime.Current.Application.IsLeaving)   // otherwise the player is closing the game, and sees the new dungeon at the next start
                settings.Delete(StoredNotes.NewDungeon);
            map.Haste.End();
            blocking?.Close();
        }
    }

    // Shows how the second world opens. It counts as open only afterwards, so if the player leaves early, this is shown again.
    private async Task OpenSecondWorld()
    {
        await (WorldMap?.NextWorldOpen(WorldType.World2) ?? Task.CompletedTask);
        Data.GetRecord().OpenAreasIfAllStars();
    }

    private async Task OpenNextArea()
    {
        var area = Data.GetWorldMap().GetArea();
        if (!area.HasPendingOpenArea())
            return;
        var row = Data.Tables.FindDungeonArea(area.GetPendingOpenArea());
        if (WorldMap?.FindFog(row.Area) is { } fog)
        {
            await WhenSeen();
            await (this.GetGameCamera()?.ScrollTo(WorldMap.FindView(fog.Transform.Position), 1) ?? Task.CompletedTask);
            fog.PlayOpen();
            await Wait.Seconds(1, GetCancellationToken());
            fog.Entity.SetActive(false);
            if (!row.Lock)
                await MoveTo(row.FirstDungeon);
        }
        if (!IsFinished())   // otherwise the player has left the map, and sees the new area next time
            area.ClearPendingOpenArea();
    }
}
