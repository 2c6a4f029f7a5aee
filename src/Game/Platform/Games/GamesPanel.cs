using System.Numerics;
using Engine.UI.Panels;

namespace Game.Platform.Games;

/// <summary>Lets testers sign in to the <see cref="LocalGames"/>, and shows the achievements and scores that the game has reported.</summary>
public sealed class GamesPanel : TesterPanel
{
    private static readonly PanelStyle text = PanelStyle.Label with { FontSize = 20 };
    private static readonly PanelStyle title = text with { IsBold = true };
    private static readonly PanelStyle button = PanelStyle.Button with { FontSize = 20, Height = 44 };

    private string name = "";
    private Vector2 scroll;

    public static void Toggle()
    {
        if (Runtime.Current.Scenes.Find<GamesPanel>() is { } open)
            open.Entity.Destroy();
        else
            Runtime.Current.Scenes.Persistent.Add(new Entity(nameof(GamesPanel))).Add(new GamesPanel());
    }

    protected override void Write(PanelWriter panel)
    {
        if (CloudServices.Current.Games is not LocalGames games)
            return;
        panel.Scale = MathF.Max(1, panel.Height / 1080);
        using (panel.Area(new Rect(20, 20, 620, 900), PanelStyle.Box with { Background = Color.Parse("#22162ef7") }))
        using (panel.Scroll(ref scroll, 880))
        {
            panel.Label(games.IsAuthenticated ? $"Signed in as {games.PlayerId}" : "Nobody is signed in", title);
            using (panel.Row())
            {
                name = panel.TextField(name, PanelStyle.Field with { FontSize = 20, Height = 44 });
                if (panel.Button("Sign in", button, 140) && !string.IsNullOrWhiteSpace(name))
                    SignIn(games, name.Trim());
                if (panel.Button("Sign out", button, 140))
                    games.PlayerId = "";
            }
            panel.Label("The account follows at the next title.", text);
            Write(panel, "Achievements", games.GetAchievements().Select(entry => $"{entry.Name}: {entry.Value}"));
            Write(panel, "Combat rate", games.GetScores(PlatformLeaderboard.CombatRate).Select((entry, place) => $"{place + 1}. {entry.Name}: {entry.Value}"));
            Write(panel, "Saved games", games.GetSavedGames().Select(save => $"{save.Name}: {save.Description}"));
        }
    }

    private static void SignIn(LocalGames games, string player)
    {
        games.PlayerId = player;
        PlatformServices.Init();
    }

    private static void Write(PanelWriter panel, string heading, IEnumerable<string> lines)
    {
        panel.Space(12);
        panel.Label(heading, title);
        foreach (var line in lines.DefaultIfEmpty("-"))
            panel.Label(line, text);
    }
}
