using Game.Places.Summons;
using Game.UI.Summons;

namespace Game.UI.Pages;

/// <summary>The relic summon in a hall. Unused so far: <see cref="PageLobbyRelic"/> turns a wheel instead.</summary>
public sealed class PageSummonRelic : PageSummon
{
    public override int SummonId => SummonIds.Relics;

    public UIPageSummonRelic? View => this.GetUIManager().FindPage<UIPageSummonRelic>();

    protected override string SceneKey => SummonScene.Relics;

    protected override UIPageSummon? Page => View;
}
