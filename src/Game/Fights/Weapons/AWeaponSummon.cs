using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;

namespace Game.Fights.Weapons;

/// <summary>
/// Calls other monsters, in the second world their twins, to the places that the room has for them, and later new ones for those who fell. They fall with
/// who has called them: nobody stays behind in a room that is over. And at some time nobody is left to call, or a slow gun
/// would never get to the caller.
/// </summary>
public sealed class AWeaponSummon : AWeapon
{
    private const int MostCalls = 12;

    public required int[] summonMonsterIds;
    public bool areGuards;   // nobody hurts their caller while one of them lives

    private readonly List<AMonster> called = [];
    private int calls;

    public bool IsGuarding => areGuards && called.Count > 0;

    public override void OnRestore()
    {
        foreach (var monster in called.ToArray())
            End(monster);
        called.Clear();
        calls = 0;
        base.OnRestore();
    }

    public override void Shoot(Vector3 firePoint, Vector3 aim)
    {
        if (this.GetMode<IFightMode>()?.MapNodes is not { } nodes)
            return;
        foreach (var (id, place) in summonMonsterIds.Skip(called.Count).Zip(nodes.GetSummonPositions(summonMonsterIds.Length)))
        {
            if (calls++ < MostCalls)
                SpawnMonster(id, place).Forget();
        }
    }

    private async Task SpawnMonster(int monsterId, Vector3 position)
    {
        await Wait.Seconds(this.GetRandom().Range(0.2f, 1f), GetCancellationToken());
        monsterId = RunPlace.Current().FindTwin(monsterId);
        if (this.Take<AMonster>(MonsterNewQueries.FindMonsterNew(GetFramework().GetTableStore(), monsterId).Path) is not { } monster)
            return;
        called.Add(monster);
        monster.CallDead += dead => called.Remove((AMonster)dead);   // its pool may lend it to somebody else
        await monster.SetUp(monsterId, position);
    }

    private static void End(AMonster monster)
    {
        if (!monster.Exists())
            return;
        monster.Hit(new HitInfo { HitPoint = monster.GetPosition(), Damage = monster.GetHp() + monster.GetShield() });
        if (monster.GetHp() > 0)
            monster.Restore();   // it was still on its way, or hidden
    }
}
