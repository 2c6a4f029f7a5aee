using Engine.Animation;
using Game.UI.Summons;

namespace Game.Places.Summons;

/// <summary>The hall of the gun summon, in which heroes are introduced as well.</summary>
public sealed class ARootSummonWeapon : ARootSummon
{
    private const float HeroPauseSec = 0.25f;
    private const float ResultPauseSec = 1;
    private const float OneMorePauseSec = 3;

    public List<Animator> oneMoreAnis = [];

    protected override UIPageSummonWeapon? View => this.GetUIManager()?.FindPage<UIPageSummonWeapon>();

    protected override (float Shortest, float Longest) Gap => (0.2f, 0.7f);

    protected override (string Path, float PauseSec)? FindHerald(in RowItem item) =>
        item.ItemType == ItemType.Hero ? ("MonsterDefence/MonsterDefenceHero", HeroPauseSec) : null;

    protected override void BeforeFinish()
    {
        if (View is not { HasOneMore: true })
            return;
        foreach (var animator in oneMoreAnis)
            animator.SetTrigger("20Success");
    }

    protected override async Task AfterFinish(CancellationToken token)
    {
        var heroes = this.GetUIManager()?.FindObject<UISummonHeroResult>();
        var hasHero = heroes is { HasResults: true };
        if (hasHero)
            await Wait.Seconds(ResultPauseSec, token);
        await (heroes?.Show() ?? Task.CompletedTask);
        token.ThrowIfCancellationRequested();
        await (View?.OneMore(hasHero ? 0 : OneMorePauseSec) ?? Task.CompletedTask);
    }
}
