using System.Text.RegularExpressions;
using Engine.Drawing;
using Engine.UI;
using Game.Play;
using Game.Tests.Start;
using Game.UI.Lobby.Tabs;

namespace Game.Tests.Play;

public sealed class LanguageTests
{
    [Test]
    public void All_that_the_player_looks_at_speaks_the_language_that_he_chooses()
    {
        using var folder = new TemporaryFolder();
        using var game = new LaunchedGame(folder.Path);
        Belongings.GrowRich(game, dungeon: 33);
        game.LearnEverything();
        game.RunUntil(game.IsIn<LobbyMode>);
        foreach (var tab in game.Views.FindObject<UILobbyTabGroup>()!.Entity.GetAllInChildren<Toggle>())
        {
            tab.Click();
            game.Step(4);
            game.Views.CloseAllPopups();
            game.Step(1);
            RowText.SetLanguage(Language.KR);
            Assert.That(Find(game.Runtime.Scenes, "[A-Za-z]{4}"), Is.Empty, tab.Entity.Name);
            RowText.SetLanguage(Language.RU);
            Assert.That(Find(game.Runtime.Scenes, "Lv|Max"), Is.Empty, tab.Entity.Name);
            RowText.SetLanguage(Language.US);
        }
    }

    private static IEnumerable<string> Find(Scenes scenes, string english) =>
        scenes.FindAll<Text>().Select(text => Regex.Replace(text.Content, "<[^>]*>", ""))
            .Concat(scenes.FindAll<TextRenderer>().Select(text => text.Text))
            .Where(words => Regex.IsMatch(words, english));
}
