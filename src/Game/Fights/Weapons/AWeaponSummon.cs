using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;

namespace Game.Fights.Weapons;

/// <summary>
/// Calls monsters to the places that the room has for them, more with each shot. In the second world they are replaced by their
/// relatives there. They die with their caller, so that none of them is left when the room has been cleared.
/// </summary>
public sealed class AWeaponSummon : AWeapon
{
    private const float BareSec = 7;   // how long the caller has no guards after the last one was killed, so that it can be hurt

    public required int[] summonMonsterIds;
    public bool areGuards;   // whether the called monsters protect their caller from all damage

    private readonly List<AMonster> called = [];
    private double bareUntil;   // until when the caller gets no new guards, in game time

    /// <summary>The monsters that have to be killed before their caller can be hurt.</summary>
    public IReadOnlyList<AMonster> Guards => areGuards ? called : Array.Empty<AMonster>();

    public override void OnRestore()
    {
        foreach (var monster in called.ToArray())
            End(monster);
        called.Clear();
        bareUntil = 0;
        base.OnRestore();
    }

    public override void Shoot(Vector3 firePoint, Vector3 aim)
    {
        if (Guards.Count > 0 || Now < bareUntil || this.GetMode<IFightMode>() is not { } mode)
            return;   // new guards come only after all earlier ones have been killed
        foreach (var (id, place) in summonMonsterIds.Zip(mode.GetSummonPositions(summonMonsterIds.Length)))
            SpawnMonster(id, place).Forget();
    }

    protected override async Task OnWarmUp()
    {
        var count = 2 * summonMonsterIds.Length;   // twice as many, since more may be called while some of the first are still alive
        foreach (var id in summonMonsterIds.Distinct())
            await this.ReserveMonsters(RunPlace.Current().FindTwin(id), count);
    }

    private async Task SpawnMonster(int monsterId, Vector3 position)
    {
        await Wait.Seconds(this.GetRandom().Range(0.2f, 1f), GetCancellationToken());
        monsterId = RunPlace.Current().FindTwin(monsterId);
        if (this.Take<AMonster>(this.GetTableStore().FindMonsterNew(monsterId).Path) is not { } monster)
            return;
        called.Add(monster);
        monster.CallDead += Miss;   // a dead monster is taken off the list: its pool may lend it to somebody else
        await monster.SetUp(monsterId, position);
    }

    private void Miss(ACharacter dead)
    {
        called.Remove((AMonster)dead);
        if (areGuards && called.Count == 0)
            bareUntil = Now + BareSec;
    }

    private static void End(AMonster monster)
    {
        if (!monster.Exists() || !monster.IsActive())
            return;   // it has gone by itself: a keg that has burst is back in its pool
        monster.Disarm();   // without its weapons, since some monsters explode when they die
        monster.Hit(new HitInfo { HitPoint = monster.GetPosition(), Damage = monster.GetHp() + monster.GetShield() });
        if (monster.GetHp() > 0)
            monster.Restore();   // a monster that is hidden or still appearing cannot be hit, so it is taken away
    }
}
