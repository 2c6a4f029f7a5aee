using System.Numerics;
using Engine.Drawing;
using Game.Cameras;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Characters.Monsters;
using Game.Fights.Weapons;
using Game.Sound;

namespace Game.Places.QuickRuns;

/// <summary>
/// Shows a quick run through the highest dungeon: one monster for each item of loot, and one magazine for each monster. The scene
/// lies far away from everything else and has a camera of its own.
/// </summary>
public sealed class AQuickDungeon : SceneObject
{
    private const float PauseSec = 1;
    private const float LongestFallSec = 1;   // how long to wait for the monster's death after the last shot, which may still be flying

    public required Camera cameraRT;
    public List<AMonsterQuickDungeon> monsterPrefabs = [];
    public required Transform playerSpawn;
    public required Transform monsterSpawn;
    public required Transform deadLine;   // the point where the way of the monsters ends
    public required Transform fireLine;   // the point where the hero begins to shoot at the monsters

    private static DataBase Data => DataBase.Current;

    /// <summary>Raised once, when the animation of the quick run has ended.</summary>
    public event Action? OnCompleted;

    /// <summary>Raised for each item, when the monster that carries it has died.</summary>
    public event Action<Drop>? OnAcquired;

    public CameraPicture Picture { get; private set; } = null!;

    protected override void Init()
    {
        foreach (var monster in monsterPrefabs)
            monster.Entity.SetActive(false);
        cameraRT.Target = Picture = new CameraPicture(QuickDungeonScene.PictureWidth, QuickDungeonScene.PictureHeight);
        cameraRT.Enabled = false;
    }

    protected override void Release()
    {
        Picture.Dispose();
        base.Release();
    }

    /// <param name="heroId">the hero who is shown</param>
    /// <param name="drops">the loot of the run, which the player already has</param>
    public void SetUp(int heroId, IReadOnlyList<Drop> drops) => Process(heroId, drops).Forget();

    private async Task Process(int heroId, IReadOnlyList<Drop> drops)
    {
        var token = GetCancellationToken();
        APlayer? hero = null;
        this.GetSoundManager()?.PlayDefenceBgm();
        cameraRT.Enabled = true;
        this.GetGameCamera()?.Inset = cameraRT;
        try
        {
            hero = await LoadHero(heroId);
            if (hero?.GetFixedWeapon() is { } weapon)
            {
                foreach (var drop in drops)
                {
                    await Shoot(hero, weapon, token);
                    OnAcquired?.Invoke(drop);
                    await Wait.Seconds(PauseSec, token);
                }
            }
            await Wait.Seconds(PauseSec, token);
        }
        finally
        {
            if (hero.Exists())
                hero.Restore();
            cameraRT.Enabled = false;
        }
        this.GetSoundManager()?.EndDefenceBgm();
        var then = OnCompleted;
        (OnCompleted, OnAcquired) = (null, null);
        then?.Invoke();
    }

    private async Task<APlayer?> LoadHero(int heroId)
    {
        var hero = await this.GetSceneObjectFactory().Allocate<APlayer>(Data.Tables.FindHeroNew(heroId).Path);
        if (hero == null)
            return null;
        hero.Entity.SetParent(Entity, keepWorldPlace: false);
        hero.Transform.ResetLocal();
        hero.Transform.Position = playerSpawn.Position;
        await hero.SetUpLobby(heroId, weaponId: 0);
        hero.SetDirection(Vector3.UnitX);
        if (await hero.Arm(APlayer.FixedWeaponIndex, Configs.Current.quickDungeonWeapon) is not { } weapon)
            return hero;
        weapon.SetAim(hero.GetCenterPosition() + Vector3.UnitX);
        hero.TakeWeapon(APlayer.FixedWeaponIndex);
        return hero;
    }

    private async Task Shoot(APlayer hero, AWeapon weapon, CancellationToken token)
    {
        hero.ReloadFixedWeapon();
        var monster = SpawnMonster(weapon.GetMagazine().GetSize());
        if (monster == null)
            return;
        await Wait.Until(() => weapon.IsMagazineFull() && monster.Transform.Position.X <= fireLine.Position.X, token);
        while (weapon.HasRounds())
        {
            weapon.SetAim(monster.GetCenterPosition());   // aims at the monster's middle, since some monsters are lower than the muzzle
            hero.GetBone(BoneType.Center)?.SetDirection(Vector3.UnitX);
            weapon.TryFire(Runtime.Current.Clock.FrameTime);
            await Wait.NextFrame(token);
        }
        await Wait.Until(monster.IsDead, LongestFallSec, token);
        TakeAway(monster).Forget();
    }

    private async Task TakeAway(AMonsterQuickDungeon monster)
    {
        await Wait.Seconds(PauseSec, GetCancellationToken());
        monster.Entity.SetActive(false);
    }

    private AMonsterQuickDungeon? SpawnMonster(int ableHitCount)
    {
        var free = monsterPrefabs.FindAll(monster => !monster.Entity.ActiveSelf);
        if (free.Count == 0)
            return null;
        var next = this.GetRandom().OneOf(free);
        next.Entity.SetActive(true);
        next.SetUp(monsterSpawn.Position, deadLine.Position, ableHitCount);
        return next;
    }
}
