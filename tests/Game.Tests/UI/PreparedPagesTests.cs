using System.Text.Json;
using Game.Tests.Data;
using Game.Tests.Play;
using Game.UI.Relics;
using Zantor.Files;

namespace Game.Tests.UI;

/// <summary>Tests pages that are prepared while the player looks at the loading view.</summary>
public sealed class PreparedPagesTests : LobbyTest
{
    [Test]
    public void Preparing_a_page_fills_it_and_changes_nothing_that_counts()
    {
        var (open, save) = (Game.Views.CurrentPage, ReadThings());
        var pages = Game.Views.FindViews<UIPage>().Where(page => page != open).ToList();
        Assert.That(pages, Is.Not.Empty);
        foreach (var page in pages)
            Game.Runtime.Run(page.Prepare());
        Assert.That((Game.Views.CurrentPage, ReadThings()), Is.EqualTo((open, save)));
        Assert.That(pages.Where(page => page.Entity.ActiveSelf), Is.Empty);
        Assert.That(pages.OfType<UIPageLobbyRelic>().Single().Entity.GetAllInChildren<UIRelic>(includeInactive: true), Has.Count.GreaterThan(1), "more than the pattern");
    }

    private string ReadThings()
    {
        Data.SaveNow();
        var save = PowerCut.ReadSave(Folder);
        return JsonSerializer.Serialize(new { save.lobby, save.tutorial }, RecordJson.Compact);
    }
}
