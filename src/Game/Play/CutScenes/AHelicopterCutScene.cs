using System.Numerics;
using Engine.Drawing;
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
    private const float HoverHeight = 2;
    private const float AfterAttackSec = 0.5f;
    private const float LongestAttackSec = 4;   // how long the hero shoots at one monster at most, since it may stand behind a wall

    private const float LeastWay = 5;
    private const float HelicopterSize = 2;

    public required AHelicopter helicopter;

    private AMonsterCutScene[] monsters = [];
    private readonly Haste haste = new();

    protected override void Init() => monsters = [.. Entity.GetAllInChildren<AMonsterCutScene>()];

    protected override void OnStart() => Entity.SetActive(false);

    /// <summary>Whether the player has seen the landing before and may shorten it.</summary>
    public bool IsKnown { get; set; }

    protected override void Tick(float deltaTime) => haste.Tick();

    /// <summary>
    /// The helicopter comes from the left, the hero slides down the rope and shoots the waiting monsters, and the helicopter leaves
    /// to the right.
    /// </summary>
    public Task PlayEnterWithAttack(Action? callback) => PlayEnter(withAttack: true, callback);

    /// <summary>The landing without monsters: the player gets the controls as soon as the hero stands.</summary>
    public async Task PlayEnter(Action? callback)
    {
        await PlayEnter(withAttack: false, callback);
        FlyOff().Forget();
    }

    private async Task PlayEnter(bool withAttack, Action? callback)
    {
        if (this.GetPlayer() is not { } hero)
            return;
        Begin(hero);
        haste.Begin(IsKnown);
        try
        {
            Transform.Position = hero.Transform.Position;
            hero.Entity.SetActive(false);
            var (place, side) = (hero.GetCenterPosition(), WayFromOutside());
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
            var ground = Transform.Position;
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
            hero.Transform.Position = ground;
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
        helicopter.Show();
        var place = helicopter.Transform.Position;
        await helicopter.MoveTo(place, place + WayFromOutside(), 0, null);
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
        try
        {
            foreach (var monster in monsters)
                monster.Entity.SetActive(false);
            this.GetUIManager().CurrentPage?.Close();
            var (place, side) = (hero.GetCenterPosition(), WayFromOutside());
            await helicopter.MoveTo(place + side, place, 0, null);
            await helicopter.RopeDrop(null);
            hero.Model?.SetSorting(SortingLayer.UI, -1);
            await helicopter.HeroClimb(hero.Entity, null);
            await helicopter.MoveTo(place, place - side, 0, null);
        }
        finally
        {
            End(hero, callback);
        }
    }

    // The distance that the helicopter flies to the landing place. It starts outside of the window, however wide that is.
    private Vector3 WayFromOutside() =>
        new(MathF.Max(LeastWay, ((this.GetGameCamera()?.GetViewCamera()?.View.Width ?? 0) / 2) + HelicopterSize), 0, 0);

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
        haste.End();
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
