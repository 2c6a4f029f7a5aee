using Game.Places.Summons;
using Game.UI.Summons;

namespace Game.UI.Pages;

/// <summary>A page that shows the relic summon in a hall. Not used at present: <see cref="PageLobbyRelic"/> shows a wheel instead.</summary>
public sealed class PageSummonRelic : PageSummon
{
    public override int SummonId => SummonIds.Relics;

    public UIPageSummonRelic? View => this.GetUIManager().FindPage<UIPageSummonRelic>();

    protected override string SceneKey => SummonScene.Relics;

    protected override UIPageSummon? Page => View;
}
