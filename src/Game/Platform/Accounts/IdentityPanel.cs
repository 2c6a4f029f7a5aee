using Engine.UI.Panels;

namespace Game.Platform.Accounts;

/// <summary>Stands in for the page of a sign-in provider: testers choose the identity that they pretend to have.</summary>
public sealed class IdentityPanel : TesterPanel
{
    private const double SecondsOpen = 110;   // after this time the game has gone on, and a late answer must not change the account any more

    private static readonly PanelStyle text = PanelStyle.Label with { FontSize = 24, Wraps = true };
    private static readonly PanelStyle button = PanelStyle.Button with { FontSize = 24, Height = 56 };

    private readonly TaskCompletionSource<AccountIdentity?> answer = new();
    private readonly double closesAt = Runtime.Current.Clock.RealTime + SecondsOpen;
    private AccountIdentity? chosen;
    private string name = "";
    private bool isNew = true;

    public required string Provider { get; init; }

    /// <summary>The identities that were used at this provider before.</summary>
    public required IReadOnlyList<string> Known { get; init; }

    /// <summary>Returns the identity that the tester chooses; null when he closes the panel or it is opened again.</summary>
    public static Task<AccountIdentity?> Ask(string provider, IEnumerable<string> known)
    {
        Runtime.Current.Scenes.Find<IdentityPanel>()?.Entity.Destroy();
        var panel = new IdentityPanel { Provider = provider, Known = [.. known] };
        Runtime.Current.Scenes.Persistent.Add(new Entity(nameof(IdentityPanel))).Add(panel);
        return panel.answer.Task;
    }

    protected override bool IsQuestion => true;

    protected override void OnDestroyed() => answer.TrySetResult(chosen);

    protected override void Write(PanelWriter panel)
    {
        if (Runtime.Current.Clock.RealTime >= closesAt)
        {
            Entity.Destroy();
            return;
        }
        var height = 250 + (Known.Count * 62);
        using (panel.Area(new Rect((panel.Width - 560) / 2, (panel.Height - height) / 2, 560, height), PanelStyle.Box with { Background = Color.Parse("#22162ef7") }))
        {
            panel.Label($"Who are you at {Provider}?", text with { IsBold = true });
            foreach (var identity in Known)
            {
                if (panel.Button(identity, button))
                    Choose(identity);
            }
            name = panel.TextField(name, PanelStyle.Field with { FontSize = 24, Height = 56 });
            if (isNew)
                panel.WriteHere();
            isNew = false;
            panel.IsEnabled = !string.IsNullOrWhiteSpace(name);
            if (panel.Button("Somebody of this name", button))
                Choose(name.Trim());
            panel.IsEnabled = true;
            if (panel.Button("Close", button))
                Entity.Destroy();
        }
    }

    private void Choose(string identity)
    {
        chosen = new AccountIdentity(Provider, identity);
        Entity.Destroy();
    }
}
