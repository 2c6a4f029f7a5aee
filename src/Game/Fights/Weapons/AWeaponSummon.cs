using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;

namespace Game.Fights.Weapons;

/// <summary>
/// Calls other monsters, in the second world their twins, to the places that the room has for them, and more with each shot. They
/// fall with who has called them: nobody stays behind in a room that is over.
/// </summary>
public sealed class AWeaponSummon : AWeapon
{
    private const float BareSec = 7;   // after the last guard has fallen nobody takes his place for so long

    public required int[] summonMonsterIds;
    public bool areGuards;   // nobody hurts their caller while one of them lives

    private readonly List<AMonster> called = [];
    private double bareUntil;   // game time

    /// <summary>Those whom one has to beat before anybody hurts their caller.</summary>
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
            return;   // whoever has beaten all guards but one is not to begin anew
        foreach (var (id, place) in summonMonsterIds.Zip(mode.GetSummonPositions(summonMonsterIds.Length)))
            SpawnMonster(id, place).Forget();
    }

    protected override async Task OnWarmUp()
    {
        var count = 2 * summonMonsterIds.Length;   // it calls again while some of the first still live
        foreach (var id in summonMonsterIds.Distinct())
            await this.ReserveMonsters(RunPlace.Current().FindTwin(id), count);
    }

    private async ValueTask SpawnMonster(int monsterId, Vector3 position)
    {
        await Wait.Seconds(this.GetRandom().Range(0.2f, 1f), GetCancellationToken());
        monsterId = RunPlace.Current().FindTwin(monsterId);
        if (this.Take<AMonster>(this.GetTableStore().FindMonsterNew(monsterId).Path) is not { } monster)
            return;
        called.Add(monster);
        monster.CallDead += Miss;   // its pool may lend it to somebody else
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
        if (!monster.Exists())
            return;
        monster.Disarm();   // some would go off
        monster.Hit(new HitInfo { HitPoint = monster.GetPosition(), Damage = monster.GetHp() + monster.GetShield() });
        if (monster.GetHp() > 0)
            monster.Restore();   // it was still on its way, or hidden
    }
}
