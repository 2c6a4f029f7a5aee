using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Effects;

namespace Game.Places.Summons;

/// <summary>Directs the hall of a summon: monsters carry all drawn items past the hero, who shoots those with items that the player gets.</summary>
public abstract class ARootSummon : SceneObject
{
    private const float LastWay = 1;   // the hero no longer shoots at monsters that have come closer to him than this

    public required ABone heroPosition;
    public required ABone monsterPosition;
    public required ABone monsterMoveTo;
    public required ABone startLine;   // monsters that have passed this line can be shot
    public required ABone deadLine;    // monsters behind this line are about to escape
    public Entity? waiting;            // the figures that stand there until the first summon

    private readonly List<AMonsterDefence> liveMonsters = [];
    private readonly List<AMonsterDefence> spawnedMonsters = [];
    private readonly string[] monsterPaths = ["MonsterDefence/MonsterDefence01", "MonsterDefence/MonsterDefence02", "MonsterDefence/MonsterDefence03"];
    private AMonsterDefence? target;

    /// <summary>Raised when a monster has died, with its item and the place where it held the item.</summary>
    public event Action<SummonSlot, ABone?>? Caught;

    /// <summary>Shows the monsters that carry the items of a summon, which the player already has. Completes when no monster is left.</summary>
    public Task Summon(SummonResult result)
    {
        waiting?.SetActive(false);
        spawnedMonsters.RemoveAll(monster => !monster.IsActive());
        List<SummonSlot> slots =
        [
            .. result.Drops.Select(drop => new SummonSlot(drop, IsReward: true)),
            .. result.DecoyDrops.Select(drop => new SummonSlot(drop, IsReward: false)),
        ];
        return OnSummon([.. this.GetRandom().Pick(slots, slots.Count)]);
    }

    public ITargetable? GetTarget()
    {
        var next = FindTarget();
        if (next == target)
            return next;
        if (target is { } previous && previous.IsActive() && !previous.IsDead())
            previous.SetAimedAt(false);
        next?.SetAimedAt(true);
        return target = next;
    }

    public Vector3 GetHeroPosition() => heroPosition.Transform.Position;

    /// <summary>Removes all monsters.</summary>
    public void Clear()
    {
        foreach (var monster in spawnedMonsters)
        {
            if (monster.IsActive())
                monster.Restore();
        }
        spawnedMonsters.Clear();
        liveMonsters.Clear();
        target = null;
    }

    public async Task OnSummon(List<SummonSlot> slots)
    {
        var token = GetCancellationToken();
        foreach (var slot in slots)
            await Send(slot, token);
        while (liveMonsters.Count > 0)
        {
            await Wait.NextFrame(token);
            ForgetThoseWhoPassed();
        }
    }

    /// <summary>The pause between two monsters, in seconds.</summary>
    protected abstract (float Shortest, float Longest) Gap { get; }

    /// <summary>The template of a special monster that carries this item, and the pause before and after it; null for the usual monsters.</summary>
    protected virtual (string Path, float PauseSec)? FindHerald(in RowItem item) => null;

    private async Task Send(SummonSlot slot, CancellationToken token)
    {
        var row = this.GetTableStore().FindItem(slot.Drop.Id);
        var (path, pause) = FindHerald(row) ?? (this.GetRandom().OneOf(monsterPaths), 0);
        if (pause > 0)
            await Wait.Seconds(pause, token);
        if (await this.GetSceneObjectFactory().Allocate<AMonsterDefence>(path) is not { } monster)
            return;
        token.ThrowIfCancellationRequested();
        liveMonsters.Add(monster);
        spawnedMonsters.Add(monster);
        monster.SetUp(slot, monsterPosition.Transform.Position, monsterMoveTo.Transform.Position, deadLine.Transform.Position);
        if (row.ItemGrade >= ItemGrade.A)
            ShowLight(monster, row.ItemGrade);   // the light tells the player that a good item is coming
        monster.OnCatch += caught =>
        {
            ShowLight(caught, row.ItemGrade);
            Caught?.Invoke(slot, caught.GetBone(BoneType.LeftHand));
            Forget(caught);
        };
        monster.OnMiss += Forget;
        await Wait.Seconds(this.GetRandom().Range(Gap.Shortest, Gap.Longest) + pause, token);
    }

    private void ShowLight(AMonsterDefence monster, ItemGrade grade) =>
        AEffect.Show(this, $"Effect/Summon_{(grade == ItemGrade.None ? ItemGrade.C : grade)}", monster.Transform.Position);

    private void ForgetThoseWhoPassed()
    {
        var nearest = heroPosition.Transform.Position.X + LastWay;
        for (var i = liveMonsters.Count - 1; i >= 0; i--)
        {
            if (liveMonsters[i].Transform.Position.X < nearest)
                Forget(liveMonsters[i]);
        }
    }

    private void Forget(AMonsterDefence monster)
    {
        liveMonsters.Remove(monster);
        if (target == monster)
            target = null;   // the pool may reuse this monster for another item, and then it must not still be the target
    }

    private AMonsterDefence? FindTarget()
    {
        var (start, dead) = (startLine.Transform.Position.X, deadLine.Transform.Position.X);
        if (FindReward(dead) is { } escaping)
        {
            escaping.MarkOneHitKill();
            return escaping;
        }
        if (FindReward(start) is { } reward)
            return reward;
        AMonsterDefence? last = null;
        foreach (var monster in liveMonsters)
        {
            var x = monster.Transform.Position.X;
            if (x > dead && x < start && (last == null || x > last.Transform.Position.X))
                last = monster;
        }
        return last;
    }

    private AMonsterDefence? FindReward(float line)
    {
        foreach (var monster in liveMonsters)
        {
            if (monster.GetSummonSlot() is { IsReward: true } && monster.Transform.Position.X < line)
                return monster;
        }
        return null;
    }
}
