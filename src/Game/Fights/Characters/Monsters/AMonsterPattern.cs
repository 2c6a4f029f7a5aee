namespace Game.Fights.Characters.Monsters;

/// <summary>
/// Decides which weapon a monster uses next. The order is random, but each weapon comes as often as its count says before the order is shuffled again.
/// </summary>
public sealed class AMonsterPattern : SceneObject
{
    private const int UsualLength = 8;

    public int slot0Count = 2;
    public int slot1Count = 2;
    public int slot2Count = 2;
    public float slot2Health = 1;   // the third weapon is not used before the monster's health has fallen to this share

    private readonly Queue<int> queue = new(UsualLength);
    private readonly List<int> shuffled = new(UsualLength);
    private AMonster? monster;
    private bool isCalm;
    private bool isFirstAttack;

    public void SetUp(AMonster owner)
    {
        monster = owner;
        queue.Clear();   // a monster that comes from the pool may have had other weapons before
        isFirstAttack = isCalm = slot2Health < 1;
        ShufflePattern();
    }

    /// <summary>Returns true once: when the monster has lost so much health that it becomes angry. Its third weapon, if it has one, then comes next.</summary>
    public bool LosesTemper(AMonster owner)
    {
        if (!isCalm || owner.GetHp() > slot2Health * owner.GetHpMax())
            return false;
        isCalm = false;
        queue.Clear();
        if (owner.GetWeapon(2) != null)
            queue.Enqueue(2);
        return true;
    }

    public void ShufflePattern()
    {
        if (monster == null)
            return;
        if (queue.Count == 0)
            Fill(monster);
        if (queue.TryDequeue(out var slot))
            monster.SelectWeapon(slot);
    }

    private void Fill(AMonster owner)
    {
        shuffled.Clear();
        Add(owner, 0, slot0Count);
        Add(owner, 1, slot1Count);
        if (owner.GetHp() <= slot2Health * owner.GetHpMax())
            Add(owner, 2, slot2Count);
        var random = this.GetRandom();
        for (var left = shuffled.Count; left > 0; left--)
        {
            var picked = isFirstAttack ? 0 : random.Range(0, left - 1);   // bosses begin with their main attack
            isFirstAttack = false;
            queue.Enqueue(shuffled[picked]);
            shuffled[picked] = shuffled[left - 1];
        }
    }

    private void Add(AMonster owner, int slot, int count)
    {
        for (; count > 0 && owner.GetWeapon(slot) != null; count--)
            shuffled.Add(slot);
    }
}
