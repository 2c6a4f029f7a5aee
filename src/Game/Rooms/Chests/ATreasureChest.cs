using System.Numerics;
using Engine.Animation;
using Engine.Physics;
using Engine.Tweens;
using Game.Fights;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Effects;
using Game.Play;
using Game.Rooms.Guides;
using Game.Services.Ads;
using Game.Sound;
using Game.UI.Battle;
using Game.UI.Common;
using Game.UI.Items;
using Game.UI.Rooms;

namespace Game.Rooms.Chests;

/// <summary>
/// A chest with loot for the player who has cleared the room; some need a key. Opening the main chest finishes the room. A chest
/// stays open for the whole stage.
/// </summary>
public class ATreasureChest : SceneObject, IRoomSetupable, IRoomClearListener, IWayOut
{
    private const float AutoOpenSec = 2;
    private const float AutoDropDepth = 0.7f;
    private const float Shake = 0.05f;
    private const float MainShow = 1.5f;   // how much larger the effects are when the main chest of a room opens
    private const float FallHeight = 7;    // starts above the visible part of the room
    private const float FallSec = 0.45f;

    public int Id;
    public bool bonusChest;              // does not finish the room
    public bool autoOpen;
    public bool notRoomConditionChest;   // whether the chest is there before the room is cleared; such a chest does not finish the room
    public bool relicChest;              // only appears if a relic of the hero brings it
    public int keyId;
    public bool ableActionPoint;         // an action point can replace the key
    public int dropIdC;                  // the loot, by the grade of the hero's large gun
    public int dropIdB;
    public int dropIdA;
    public int dropIdS;
    public int dropIdSS;
    public required ABone uiNode;
    public required Animator animator;
    public required Collider collider;
    public required AIcon icon;
    public required Entity look;
    public bool ableRecord;
    public bool ignoreTutorial;          // finishes the room even in the tutorial
    public AAfxSound? openSound;
    public AAfxSound? landSound;

    private UITreasureChest? chestUi;   // the view with the button that opens a chest; all chests share it
    private State state;
    private Tween fall;

    public enum State
    {
        Lock = 0,
        Ready = 1,
        Waiting = 2,
        Opened = 3,
    }

    /// <summary>
    /// Whether the arrow beside the hero may point to this chest. It points to the main chest, which opens the way on, and to chests that need no key, so
    /// that players do not overlook them.
    /// </summary>
    public bool IsWayOut => state == State.Ready && (FinishesRoom ? CanOpen() : GetKeyItemId() == 0 && !DataBase.Current.IsTutorialDungeon());

    public string Sign => "icon/gift";

    public bool FinishesRoom => ignoreTutorial || (!DataBase.Current.IsTutorialDungeon() && !notRoomConditionChest && !bonusChest);

    private DungeonMode? Mode => this.GetMode<DungeonMode>();

    private HUD? Hud => this.GetUIManager().FindIfThere<HUD>();

    private ITableStore Tables => this.GetTableStore();

    private static DungeonDataWrapper Run => DataBase.Current.GetDungeon();

    private static ChestDataWrapper Record => Run.GetStage().GetChest();

    protected override void Init()
    {
        collider.Enabled = false;
        state = State.Lock;
    }

    public Task RoomSetup()
    {
        Mode?.AddSurprisePlace(Transform.Position);
        Entity.SetActive(false);
        icon.SetUp(Tables.FindItem(keyId).Icon);
        icon.Entity.SetActive(false);
        collider.Enabled = false;
        state = State.Lock;
        if (notRoomConditionChest && !Record.IsOpened(Id))
        {
            Entity.SetActive(true);
            Unlock();
        }
        if (IsAdOpen())
            ATavrin.LogRewardedAd(AdPlacement.TreasureChest);
        return Task.CompletedTask;
    }

    public void OnRoomClear()
    {
        if (state != State.Lock || Record.IsOpened(Id))
            return;
        if (relicChest && Record.TryDraw(Id) && this.GetPlayer()?.Stats.RollRelic(RelicActionType.BonusChest, 0) != true)
        {
            Record.Open(Id);   // marked as opened, so that the chest does not appear at a later visit either
            return;
        }
        Entity.SetActive(true);
        if (Mode?.GetRoomState() == RoomState.Start)
            Fall();   // the chest falls into the room right after the fight; at a later visit it is already there
        if (autoOpen && keyId == 0)
        {
            state = State.Ready;
            OpenChest(AutoOpenSec).Forget();
            return;
        }
        Unlock();
    }

    public State GetState() => state;

    /// <summary>The item that opens the chest: the key, or an action point if that may replace a missing key; 0 for chests without a lock.</summary>
    public int GetKeyItemId() => keyId != 0 && ableActionPoint && Run.GetHeldAmount(keyId) < 1 ? ItemIds.ActionPoint : keyId;

    public bool CanOpen() => GetKeyItemId() == 0 || Run.GetHeldAmount(GetKeyItemId()) > 0 || IsAdOpen();

    /// <summary>Whether only watching an advertisement can open the chest.</summary>
    public bool IsAdOpen() => GetKeyItemId() == ItemIds.ActionPoint && Run.GetHeldAmount(ItemIds.ActionPoint) == 0
        && this.GetAdService()?.HasDungeonChestAd() == true;

    public int GetDropId()
    {
        var weapon = this.GetPlayer()?.GetFixedWeapon();
        var id = (weapon == null ? ItemGrade.None : Tables.FindItem(weapon.GetId()).ItemGrade) switch
        {
            ItemGrade.B => dropIdB,
            ItemGrade.A => dropIdA,
            ItemGrade.S => dropIdS,
            ItemGrade.SS => dropIdSS,
            _ => dropIdC,
        };
        return id == 0 ? dropIdC : id;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (other.Entity.Get<APlayer>() != null && state == State.Ready && !fall.IsRunning && CanOpen())
            ShowChestUi(GetKeyItemId(), IsAdOpen());
    }

    // If the hero stands at two chests and leaves the one whose view is open, the other one shows its view.
    protected override void OnTriggerStay(Collider other)
    {
        if (state == State.Ready && Hud?.treasureChestPrefab?.IsShown == false)
            OnTriggerEnter(other);
    }

    protected override void OnTriggerExit(Collider other) => HideChestUi();

    protected override void Release()
    {
        HideChestUi();
        base.Release();
    }

    private void Fall()
    {
        look.Transform.LocalPosition = new Vector3(0, FallHeight, 0);
        fall = Tween.LocalMove(look.Transform, Vector3.Zero, FallSec).Ease(Ease.InQuad).OnCompleted(Land);
    }

    private void Land()
    {
        landSound?.PlaySound(true);
        AEffect.Show(this, "Effect/Thud", Transform.Position);
        ShakeCamera();
        Tween.PunchScale(look.Transform, new Vector3(0.25f, -0.3f, 0), 0.35f, vibrations: 3);
    }

    private void ShakeCamera() => this.GetCamera()?.ShakeAt(Transform.Position, FinishesRoom ? Shake * MainShow : Shake);

    private void Unlock()
    {
        state = State.Ready;
        icon.Entity.SetActive(keyId > 0);
        collider.Enabled = true;
    }

    private void ShowChestUi(int key, bool isAd)
    {
        if (Hud?.AllocateTreasureChest() is not { } bubble)
            return;
        chestUi = bubble;
        bubble.SetUp(uiNode, isAd);
        bubble.Button1.SetUp(key, isAd);
        bubble.Button1.OnOpenChest = () => OpenChest(0, isPaid: isAd).Forget();
        bubble.Button1.Open();
        if (key > 0)
            this.TeachOnce(Lesson.ChestKey, () => this.GetUIManager().FindPopup<UIPopupDungeonKeyInfo>()?.Open());
    }

    private void HideChestUi()
    {
        if (chestUi.Exists() && chestUi.IsShownAt(uiNode))
            Hud?.ReleaseTreasureChest();
        chestUi = null;
    }

    private async Task OpenChest(float waitSec, bool isPaid = false)
    {
        if (state != State.Ready)
            return;
        state = State.Waiting;
        var room = Mode?.GetRoomRoot();
        if (waitSec > 0)
            await Wait.Seconds(waitSec, GetCancellationToken());
        if (Mode is { IsChangingRoom: false } mode && mode.GetRoomRoot() == room && (isPaid || TryUseKey(mode)))   // the hero may have left the room meanwhile
            GiveLoot(mode);
        else
            state = State.Ready;
    }

    private bool TryUseKey(DungeonMode mode)
    {
        var key = GetKeyItemId();
        if (this.GetPlayer()?.Stats.RollRelic(RelicActionType.LockPick, 0) != true)
            return mode.UseItem(key, 1);
        if (key > 0)
            this.GetUIManager().ShowToast(RowText.GetText("KeyFree"));
        return true;
    }

    private void GiveLoot(DungeonMode mode)
    {
        state = State.Opened;
        HideChestUi();
        icon.Entity.SetActive(false);
        var from = uiNode.Transform.Position;
        var to = autoOpen ? from - new Vector3(0, AutoDropDepth, 0) : this.GetPlayer()?.GetCenterPosition() ?? from;
        mode.DropItems(GetDropId(), from, to);
        animator.SetTrigger("Open");
        openSound?.PlaySound(true);
        AEffect.Show(this, "Effect/Treasure", Transform.Position, size: FinishesRoom ? MainShow : 1);
        ShakeCamera();
        collider.Enabled = false;
        if (FinishesRoom)
            mode.FinishRoom();
        Record.Open(Id);
        CountOpened();
        ChestLessons.Teach(this);
    }

    private void CountOpened()
    {
        if (!ableRecord)
            return;
        DataBase.Current.GetRecord().AddRecord(RecordType.OpenChest, 1);
        if (keyId > 0)
            DataBase.Current.GetRecord().AddRecord(RecordType.OpenKeyChest, 1);
    }
}
