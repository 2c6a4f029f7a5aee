using Engine.Animation;

namespace Game.Places.Summons;

/// <summary>The hall in which monsters carry summoned guns past the hero. New heroes are presented here as well.</summary>
public sealed class ARootSummonWeapon : ARootSummon
{
    private const float HeroPauseSec = 0.25f;

    public List<Animator> oneMoreAnis = [];

    protected override (float Shortest, float Longest) Gap => (0.2f, 0.7f);

    /// <summary>Celebrates that the player has won another free summon.</summary>
    public void Celebrate()
    {
        foreach (var animator in oneMoreAnis)
            animator.SetTrigger("20Success");
    }

    protected override (string Path, float PauseSec)? FindHerald(in RowItem item) =>
        item.ItemType == ItemType.Hero ? ("MonsterDefence/MonsterDefenceHero", HeroPauseSec) : null;
}
