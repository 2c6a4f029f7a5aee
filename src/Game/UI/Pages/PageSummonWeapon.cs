using Game.Places.Summons;
using Game.UI.Common;
using Game.UI.Summons;

namespace Game.UI.Pages;

public sealed class PageSummonWeapon : PageSummon
{
    private const float ResultPauseSec = 1;
    private const float OneMorePauseSec = 3;

    public override int SummonId => SummonIds.Guns;

    public UIPageSummonWeapon? View => this.GetUIManager().FindPage<UIPageSummonWeapon>();

    protected override string SceneKey => SummonScene.Weapons;

    protected override UIPageSummon? Page => View;

    protected override async Task OnEnter()
    {
        await base.OnEnter();
        View?.OneMore(OneMorePauseSec).Forget();   // gives the player a free summon that was won before the game was closed
        if (DataBase.Current.GetLobby().GetSummon(SummonId).CanPay())
            this.TeachOnce(Lesson.Summon);
    }

    protected override void OnShown(ARootSummon hall)
    {
        if (View is { HasOneMore: true })
            ((ARootSummonWeapon)hall).Celebrate();
    }

    // If the player has got new heroes, introduces them one by one before the next summon.
    protected override async Task AfterShow(ARootSummon hall)
    {
        var heroes = this.GetUIManager().FindObject<UISummonHeroResult>();
        var hasHero = heroes is { HasResults: true };
        if (hasHero)
            await Wait.Seconds(ResultPauseSec);
        if (!hall.Exists())
            return;
        await (heroes?.Show() ?? Task.CompletedTask);
        if (hall.Exists())
            await (View?.OneMore(hasHero ? 0 : OneMorePauseSec) ?? Task.CompletedTask);
    }
}
