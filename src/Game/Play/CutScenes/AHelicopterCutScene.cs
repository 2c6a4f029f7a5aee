using System.Numerics;
using Engine.Drawing;
using Engine.Tweens;
using Game.Cameras;
using Game.Fights;
using Game.Fights.Characters.Heroes;
using Game.Fights.Characters.Monsters;
using Game.Places.WorldMap.Travel;
using Game.Sound;

namespace Game.Play.CutScenes;

/// <summary>The scene in which the hero comes into a dungeon by helicopter, and the one in which the helicopter takes the hero home.</summary>
public sealed class AHelicopterCutScene : SceneObject
{
    private const float HoverHeight = 1.87f;   // so that the hero's feet reach the floor where he lets go of the rope
    private const float AfterAttackSec = 0.5f;
    private const float LongestAttackSec = 4;   // how long the hero shoots at one monster at most, since it may stand behind a wall

    private const float LeastWay = 5;
    private const float LookUpSec = 1;
    private const float HelicopterSize = 2;

    public required AHelicopter helicopter;

    private AMonsterCutScene[] monsters = [];
    private readonly Haste haste = new();

    /// <summary>Raised with true when any press begins to shorten the scene, and with false when that is over.</summary>
    public event Action<bool>? Skippable;

    protected override void Init() => monsters = [.. Entity.GetAllInChildren<AMonsterCutScene>()];

    protected override void OnStart() => Entity.SetActive(false);

    /// <summary>Whether the helicopter is on its way to the hero or pulls him up. The result of the run waits for that.</summary>
    public bool IsFetching { get; private set; }

    protected override void Tick(float deltaTime) => haste.Tick();

    /// <summary>
    /// The helicopter comes from the left, the hero slides down the rope and shoots the waiting monsters, and the helicopter leaves
    /// to the right.
    /// </summary>
    /// <param name="callback">called at the end</param>
    /// <param name="isKnown">whether the player has seen it before and may skip it</param>
    public Task PlayEnterWithAttack(Action? callback, bool isKnown = false) => PlayEnter(withAttack: true, callback, isKnown);

    /// <summary>The landing without monsters: the player gets the controls as soon as the hero stands.</summary>
    public async Task PlayEnter(Action? callback)
    {
        await PlayEnter(withAttack: false, callback, isKnown: false);
        FlyOff().Forget();
    }

    private async Task PlayEnter(bool withAttack, Action? callback, bool isKnown)
    {
        if (this.GetPlayer() is not { } hero)
            return;
        Begin(hero);
        OfferHaste(isKnown);
        try
        {
            var (place, side) = (hero.Transform.Position, WayFromOutside(hero));
            Transform.Position = place;
            hero.Entity.SetActive(false);
            foreach (var monster in monsters)
                monster.Entity.SetActive(withAttack);
            if (withAttack)
            {
                foreach (var monster in monsters)
                    monster.SetUp();
            }
            await helicopter.MoveTo(place - side, place, 0, null);
            await helicopter.RopeDrop(null);
            hero.Entity.SetActive(true);
            hero.Model?.SetSorting(SortingLayer.UI, -1);
            ADungeonSound.Instance?.EnterDungeon();
            var descent = helicopter.HeroDescend(hero.Entity, null);
            if (withAttack)
            {
                descent.Forget();
                await OnPlayerAttack(null);
            }
            else
            {
                await descent;
            }
            hero.Transform.Position = place;
            if (withAttack)
                await helicopter.MoveTo(place, place + side, 0, null);
        }
        finally
        {
            if (hero.Exists())
            {
                hero.Entity.SetActive(true);
                hero.ShowHud(true);
            }
            End(hero, callback);
        }
    }

    private async Task FlyOff()
    {
        Entity.SetActive(true);
        helicopter.Entity.SetActive(true);   // the rope hangs from it as before
        var place = helicopter.Transform.Position;
        await helicopter.MoveTo(place, place + WayFromOutside(helicopter), 0, null);
        helicopter.Hide();
        Entity.SetActive(false);
    }

    /// <summary>The hero shoots all waiting monsters in random order.</summary>
    public async Task OnPlayerAttack(Action? callback)
    {
        if (this.GetPlayer() is not { } hero)
            return;
        var weapon = hero.GetLobbyWeapon();
        weapon?.Equip();
        weapon?.GetMagazine().SetRounds(999);
        foreach (var monster in this.GetRandom().Pick(monsters, monsters.Length).ToArray())
        {
            var end = Runtime.Current.Clock.GameTime + LongestAttackSec;
            while (weapon != null && !monster.IsDead() && Runtime.Current.Clock.GameTime < end)
            {
                hero.SetDirection((monster.GetCenterPosition() - hero.GetCenterPosition()).ToUnit());
                hero.SetTarget(monster);
                weapon.SetAim(monster.GetCenterPosition());
                weapon.TryFire(Runtime.Current.Clock.FrameTime);
                await Wait.NextFrame(GetCancellationToken());
            }
            await Wait.NextFrame(GetCancellationToken());
        }
        weapon?.Reload();
        await Wait.Seconds(AfterAttackSec, GetCancellationToken());
        weapon?.Unequip();
        callback?.Invoke();
    }

    /// <summary>The helicopter comes from the right, the hero climbs the rope, and they leave to the left.</summary>
    public async Task PlayLeave(Action? callback)
    {
        if (this.GetPlayer() is not { } hero)
            return;
        Begin(hero);
        IsFetching = true;
        try
        {
            foreach (var monster in monsters)
                monster.Entity.SetActive(false);
            this.GetUIManager().CurrentPage?.Close();
            var (place, side) = (hero.Transform.Position, WayFromOutside(hero));
            LookUp(place.Y + HoverHeight + HelicopterSize);
            await helicopter.MoveTo(place + side, place, 0, null);
            OfferHaste(DataBase.Current.GetRecord().GetRecord(RecordType.ClearDungeon, 0) > 1);   // offered only now, because a press before may still have been meant for the hero
            await helicopter.RopeDrop(null);
            hero.Model?.SetSorting(SortingLayer.UI, -1);
            await helicopter.HeroClimb(hero.Entity, null);
            EndHaste();
            IsFetching = false;
            await helicopter.MoveTo(place, place - side, 0, null);
            hero.Entity.SetActive(false);
        }
        finally
        {
            IsFetching = false;
            End(hero, callback);
        }
    }

    // Moves the camera until this height is in the picture, as far as the room reaches.
    private void LookUp(float height)
    {
        if (this.GetGameCamera() is not { } camera)
            return;
        var (here, size) = (camera.Transform.Position, camera.GetOrthographicSize());
        var wanted = here with { Y = MathF.Max(here.Y, height - size) };
        Tween.Move(camera.Transform, camera.GetCameraCollider()?.ClampPosition(wanted, size) ?? wanted, LookUpSec).Ease(Ease.InOutSine);
    }

    // The distance that the helicopter flies to or from a place. Its other end is outside of the window, however wide that is.
    private Vector3 WayFromOutside(SceneObject place)
    {
        var view = this.GetGameCamera()?.GetViewCamera()?.View ?? default;
        return new Vector3(MathF.Max(LeastWay, (view.Width / 2) + MathF.Abs(place.Transform.Position.X - view.Center.X) + HelicopterSize), 0, 0);
    }

    private void OfferHaste(bool isKnown)
    {
        haste.Begin(isKnown);
        if (isKnown)
            Skippable?.Invoke(true);
    }

    private void EndHaste()
    {
        haste.End();
        Skippable?.Invoke(false);
    }

    private void Begin(APlayer hero)
    {
        Entity.SetActive(true);
        this.GetUIManager().SetBlocked(true);
        hero.ShowHud(false);
        hero.SetPhysicsPaused(true);
        helicopter.HoverHeight = HoverHeight;
        helicopter.Show();
    }

    // Ends the scene and gives the controls back to the player, also when the scene was broken off.
    private void End(APlayer hero, Action? callback)
    {
        EndHaste();
        if (helicopter.Exists())
            helicopter.Hide();
        this.GetUIManager().SetBlocked(false);
        if (hero.Exists())
        {
            hero.Model?.RestoreSorting();
            hero.SetPhysicsPaused(false);
        }
        callback?.Invoke();
        if (this.Exists())
            Entity.SetActive(false);
    }
}
