using System.Numerics;
using Game.Cameras;
using Game.Fights;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;
using Game.Fights.Effects;
using Game.Play;
using Game.Rooms.Guides;

namespace Game.Rooms.Monsters;

/// <summary>The parent of everything in the room that counts as alive. When no monster is in sight, an arrow points at the nearest one.</summary>
public sealed class AMonsterChecker : SceneObject
{
    private const float CheckSec = 0.25f;

    private AIndicator? indicator;
    private double nextCheckAt;
    private Remains? remains;

    public void SetIndicator(AIndicator? arrow)
    {
        indicator = arrow;
        indicator?.Entity.SetActive(false);
    }

    public void Register(Entity thing)
    {
        thing.SetParent(Entity);
        thing.Get<AFoe>()?.CallDead += OnDead;   // a monster forgets its listeners when it goes back to its pool, so this one is added each time
    }

    public void RegisterMonster(ACharacter monster) => Register(monster.Entity);

    public int GetLiveMonsterCount() => Entity.Children.Count;

    public bool HasOnlyDummies()
    {
        var monsters = Entity.Children;
        for (var i = 0; i < monsters.Count; i++)   // a plain loop, since an enumerator would need new memory in each frame
        {
            if (!IsDummy(monsters[i].Get<AMonster>()))
                return false;
        }
        return monsters.Count > 0;
    }

    /// <summary>Whether a monster is still alive or yet to come.</summary>
    /// <param name="fallen">a monster that is dying at this moment, which no longer counts</param>
    public bool HasFoes(ACharacter? fallen = null)
    {
        var foes = Entity.Children;
        for (var i = 0; i < foes.Count; i++)
        {
            if (foes[i] != fallen?.Entity && foes[i].Get<ACharacter>() switch
            {
                AMonster monster => monster.State != MonsterState.Dead,
                { } other => other.GetHp() > 0,
                null => foes[i].ActiveSelf,   // not a monster but a spawner, which is active while it has more waves
            })
                return true;
        }
        return false;
    }

    protected override void Init() => remains = Entity.Add(new Remains());

    protected override void Tick(float deltaTime)
    {
        base.Tick(deltaTime);
        if (Runtime.Current.Clock.GameTime < nextCheckAt || this.GetGameCamera() is not { } camera || !indicator.Exists())
            return;
        nextCheckAt = Runtime.Current.Clock.GameTime + CheckSec;
        if (FindNearestUnseen(camera) is not { } monster || this.GetMode<DungeonMode>()?.GetRoomState() != RoomState.Start)
        {
            indicator.Entity.SetActive(false);
            return;
        }
        if (!indicator.Entity.ActiveSelf)
            indicator.Show();
        indicator.picture.SetSprite(monster.GetHitterType() == HitterType.TreasurePig ? "pickup/gold-pile" : "icon/skull");
        indicator.SetTarget(monster.Transform.Position);
    }

    protected override void Release()
    {
        indicator.Restore();
        base.Release();
    }

    private void OnDead(ACharacter fallen)
    {
        remains?.Leave((fallen as AMonster)?.remains, fallen.Transform.Position.Flat(), fallen.GetRadius());
        var isBoss = fallen.GetHitterType() == HitterType.Boss;
        if (isBoss || !HasFoes(fallen))
            LastBlow.Show(fallen, isBoss ? LastBlow.BossSec : LastBlow.MonsterSec, GetCancellationToken()).Forget();
    }

    private static bool IsDummy(AMonster? monster) => monster?.IsFighting() == true && monster.GetWeapon(0) == null;

    private ACharacter? FindNearestUnseen(AGameCamera camera)
    {
        if (this.GetPlayer() is not { } hero || !hero.IsActive())
            return null;
        ACharacter? nearest = null;
        var least = float.MaxValue;
        for (var i = 0; i < Entity.Children.Count; i++)
        {
            var child = Entity.Children[i];
            var foe = child.Get<ACharacter>();
            var monster = foe as AMonster;
            if (IsDummy(monster))
                continue;
            if (camera.IsInView(child.Transform.Position, 0, 0, 0, 0))
                return null;
            if (foe == null || !foe.IsActive() || monster?.IsFighting() == false)
                continue;
            var distance = Vector3.Distance(hero.Transform.Position, child.Transform.Position);
            if (distance < least)
                (nearest, least) = (foe, distance);
        }
        return nearest;
    }
}
