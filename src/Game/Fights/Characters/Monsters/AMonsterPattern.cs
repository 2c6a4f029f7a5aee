namespace Game.Fights.Characters.Monsters;

/// <summary>Decides which weapon a monster uses next: each comes up so often before all begin anew.</summary>
public sealed class AMonsterPattern : SceneObject
{
    private const int UsualLength = 8;

    public int slot0Count = 2;
    public int slot1Count = 2;
    public int slot2Count = 2;
    public float slot2Health = 1;   // its last weapon rests until no more than this share of its health is left

    private readonly Queue<int> queue = new(UsualLength);
    private readonly List<int> shuffled = new(UsualLength);
    private AMonster? monster;
    private bool isCalm;
    private bool isFirst;   // of its fight

    public void SetUp(AMonster owner)
    {
        monster = owner;
        queue.Clear();   // in its last life it may have had other weapons
        isFirst = isCalm = slot2Health < 1;
        ShufflePattern();
    }

    /// <summary>True once, when it has lost so much that its last weapon joins in: that one comes next.</summary>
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
            var picked = isFirst ? 0 : random.Range(0, left - 1);   // a boss begins with the attack that his fight is about
            isFirst = false;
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
