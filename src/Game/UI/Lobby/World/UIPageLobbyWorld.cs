using Engine.Tweens;
using Engine.UI;
using Game.Cameras;
using Game.Places.WorldMap;
using Game.Places.WorldMap.Nodes;
using Game.Play;
using Game.Play.Purchases;
using Game.UI.Common;
using Game.UI.Gear.Heroes;
using Game.UI.Lobby.Missions;
using Game.UI.Lobby.Probes;
using Game.UI.Lobby.Side;
using Game.UI.Lobby.Tabs;
using Game.UI.Quest;
using Game.UI.Summons;
using Game.UI.Widgets;

namespace Game.UI.Lobby.World;

/// <summary>The page above the world map. Its parts move off the screen while the player drags the map.</summary>
[InLobby]
public sealed class UIPageLobbyWorld : UIPage, IShowsPurchases
{
    private const float SlideSec = 0.2f;

    public required UIPlayer player;
    public required Entity way;   // name and entrance of the dungeon, hidden until the player has trained for the first time
    public required UICostButton dungeon;
    public required UINowPointButton nowPointButton;
    public required UIMoveTopDungeonButton moveTopDungeonButton;
    public required Text dungeonText;
    public required UIProbe uiProbePrefab;
    public required UIStarReward uiStarRewardPrefab;
    public required Entity weaponA;
    public required Entity weaponS;
    public required CanvasGroup canvasGroupStarReward;
    public required UISummonButton summonWeapon;
    public required UIMissionButton missionButton;
    public required UILockButton lockSummon;    // locks in the places of the two buttons, until these are unlocked
    public required UILockButton lockMission;
    public required UISideMenuButtons sideMenuButtons;
    public required UIGuideQuest guideQuest;
    public required UIDungeonBonus dungeonBonus;
    public required UIUnlockDescBubble unlockDesc;
    public required Element place;   // an invisible control for keys and game pad, copied for each place on the map
    public required Button leaveMap;   // leads keys and game pad back from the map to the buttons

    private MapMarkers markers = null!;
    private MapPlaces places = null!;
    private SlideOut slide = null!;
    private Tween fade;
    private bool outLocked;
    private int wayOn;   // the dungeon to which the large button takes a hero who has just cleared the one where he stands, otherwise 0

    /// <summary>Raised when the camera should move back to the hero.</summary>
    public event Action? OnClickNowNode;

    /// <summary>Raised when the player has chosen a place on the map with keys or a game pad.</summary>
    public event Action<AWorldMapNode>? PlaceChosen;

    /// <summary>Raised with the id of the next dungeon, when the player goes on from the one that he has just cleared.</summary>
    public event Action<int>? WentOn;

    /// <summary>Raised when the player wants to go to the other world.</summary>
    public event Action<AWorldMapPortal>? PortalChosen;

    public UIPlayer Player => player;

    /// <summary>Whether the hero is flying to another dungeon on the map.</summary>
    public bool IsHeroUnderWay => outLocked && Entity.ActiveInHierarchy;

    private AWorldMap? Map => this.GetMode<LobbyMode>()?.WorldMap;

    protected override void Init()
    {
        base.Init();
        uiProbePrefab.Close();
        uiStarRewardPrefab.Close();
        unlockDesc.Close();
        nowPointButton.button.Clicked += () => OnClickNowNode?.Invoke();
        leaveMap.Clicked += LeaveMap;
        dungeon.OnClick += OpenDungeon;
        summonWeapon.OnClick += () => this.GetMode<LobbyMode>()?.OpenSummonPage();
        missionButton.OnClick += () => this.GetUIManager().FindPopup<UIPopupSpecialMission>()?.Open();
        markers = new MapMarkers(uiStarRewardPrefab, uiProbePrefab);
        places = new MapPlaces(place, markers, node => PlaceChosen?.Invoke(node));
        slide = new SlideOut(Entity, except: canvasGroupStarReward.Entity);
        Entity.Add(new ItemWatch(OnItemChanged));
        this.GetGameCamera()?.worldCamera.OnRoam += SetOut;
    }

    protected override void Release()
    {
        this.GetGameCamera()?.worldCamera.OnRoam -= SetOut;
        base.Release();
    }

    protected override void Tick(float deltaTime)
    {
        slide.Move(deltaTime / SlideSec);
        if (Map is not { } map)
            return;
        markers.Follow(map);
        var wasOnMap = places.HasFocus;
        places.Follow(map, canChoose: way.ActiveSelf && !outLocked);
        leaveMap.Entity.SetActive(places.HasFocus);
        if (wasOnMap || places.HasFocus)
            SetOut(places.HasFocus);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        UITutorialHand.HideAll();   // the hand may have pointed the player to this page, which is open now
        this.GetUIManager().FindObject<UILobbyTabGroup>()?.Open();
        this.GetGameCamera()?.worldCamera.CanRoam = true;
    }

    protected override void Fill()
    {
        player.SetUp();
        RefreshButtons();
        var roulette = Runtime.Current.Settings.GetInt(StoredNotes.BetterGuns);
        weaponA.SetActive(roulette == 1);
        weaponS.SetActive(roulette == 2);
        way.SetActive(DataBase.Current.GetTutorial().IsCompleted(Lesson.Training));
        dungeonBonus.SetUp();
        sideMenuButtons.SetUp();
        guideQuest.Open();
        if (Map is not { } map)
            return;
        markers.SetUp(map);
        markers.Follow(map);
    }

    protected override void OnClose()
    {
        this.GetGameCamera()?.worldCamera.CanRoam = false;
        base.OnClose();
    }

    /// <summary>Updates the buttons that show prices or can be unlocked.</summary>
    public void RefreshButtons()
    {
        summonWeapon.Entity.SetActive(DataBase.Current.GetOperationRank().IsUnlocked(OperationRankUnlock.Summon));
        summonWeapon.SetUp();
        missionButton.SetUp();
        lockSummon.Entity.SetActive(!summonWeapon.Entity.ActiveSelf);
        lockMission.Entity.SetActive(!missionButton.Entity.ActiveSelf);
        var row = DataBase.Current.Tables.FindDungeon(CurrentDungeon);
        dungeon.SetUp(row.CostItemId, row.Cost, false);
    }

    public void RefreshPurchases()
    {
        dungeonBonus.SetUp();
        sideMenuButtons.SetUp();
        RefreshButtons();
    }

    /// <summary>Shows the name of the dungeon at which the hero has arrived, and the parts that were hidden during the flight.</summary>
    public void RefreshDungeon()
    {
        moveTopDungeonButton.SetUp();
        wayOn = moveTopDungeonButton.Entity.ActiveSelf && Runtime.Current.Settings.GetInt(StoredNotes.Victory) == CurrentDungeon ? UIMoveTopDungeonButton.GetTarget() : 0;
        if (wayOn > 0)
            moveTopDungeonButton.Close();
        var beyond = WorldTravel.IsSecondWorldNew ? WorldTravel.FindDestination(WorldType.World2) : wayOn;
        dungeonText.SetLocalizedText($"DungeonName_{(beyond > 0 ? beyond : CurrentDungeon)}");
        outLocked = false;
        SetOut(false);
        FadeStars(1);
    }

    /// <summary>Hides most of the page while the hero flies over the map.</summary>
    public void HideForMove()
    {
        SetOut(true);
        outLocked = true;
        FadeStars(0);
    }

    public bool IsOut() => slide.IsOut;

    public void SetOut(bool isOut)
    {
        if (!outLocked)
            slide.IsOut = isOut || places.HasFocus;
    }

    private static int CurrentDungeon => DataBase.Current.GetRecord().GetRecord(RecordType.CurrentDungeon, 0);

    private void OnItemChanged(int itemId)
    {
        switch (DataBase.Current.Tables.FindItem(itemId).ItemType)
        {
            case ItemType.Currency:
                RefreshButtons();
                break;
            case ItemType.Hero:
                player.SetUp();
                break;
        }
    }

    private void FadeStars(float opacity)
    {
        fade.Kill();
        fade = Tween.Value(() => canvasGroupStarReward.Opacity, value => canvasGroupStarReward.Opacity = value, opacity, SlideSec).Ease(Ease.Linear);
    }

    private void LeaveMap()
    {
        Runtime.Current.Interface.Focus.Set(dungeon.button.Entity.Get<Element>());
        OnClickNowNode?.Invoke();
    }

    private void OpenDungeon()
    {
        if (WorldTravel.IsSecondWorldNew && Map?.FindPortal(WorldType.World2) is { } portal)
            PortalChosen?.Invoke(portal);
        else if (wayOn > 0)
            WentOn?.Invoke(wayOn);
        else if (DataBase.Current.GetRecord().IsDungeonUnlocked(CurrentDungeon))
            this.GetMode<LobbyMode>()?.OpenCurrentDungeonEntry();
        else
            MustClear.Tell(this, DataBase.Current.Tables.FindDungeon(CurrentDungeon).ConditionDungeon);
    }
}
