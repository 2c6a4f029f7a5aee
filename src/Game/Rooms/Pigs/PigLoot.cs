using System.Numerics;
using Game.Fights.Characters;
using Game.Play;

namespace Game.Rooms.Pigs;

/// <summary>What a pig drops: loot for each portion of damage, and more from time to time.</summary>
internal sealed class PigLoot(ACharacter pig, Func<Vector3> place)
{
    private RowTreasurePig row;
    private float damageUntilDrop;
    private double nextDropTime;

    public void Begin(RowTreasurePig pigRow) => (row, damageUntilDrop, nextDropTime) = (pigRow, pigRow.PerDamage, 0);

    public void Tick()
    {
        var now = Runtime.Current.Clock.UnpausedTime;
        if (now < nextDropTime)
            return;
        nextDropTime = now + (row.Tick / 1000f);
        Drop(row.DropTick, place());
    }

    public void Count(float damage)
    {
        if (row.PerDamage <= 0)
            return;
        damageUntilDrop -= Math.Min(damage, pig.GetHpMax());   // no loot for damage beyond the pig's full health
        for (; damageUntilDrop <= 0; damageUntilDrop += row.PerDamage)
            Drop(row.DropPerDamage, place());
    }

    public void DropLast(Vector3 place) => Drop(row.Drop, place);

    private void Drop(int dropId, Vector3 to)
    {
        if (dropId > 0)
            pig.GetMode<DungeonMode>()?.DropItems(dropId, pig.Transform.Position, to);
    }
}
