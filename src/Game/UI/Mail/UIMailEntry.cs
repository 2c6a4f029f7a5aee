using System.Numerics;
using Engine.UI;
using Game.Platform.Mail;
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Mail;

/// <summary>One letter in the mailbox, with the items that the player can claim from it.</summary>
public sealed class UIMailEntry : UIObject
{
    private const int IconsInRow = 6;
    private const int MostIcons = 2 * IconsInRow;
    private const int MostSigns = 1000;   // a longer text has no room in the letter, and placing a huge one would take seconds

    public Text? textTitle;
    public Text? textBody;
    public Text? textItems;
    public Text? textExpire;
    public Entity? expire;
    public Entity? closedLetter;
    public Entity? openLetter;
    public Button? buttonClaim;
    public Text? textClaimLabel;
    public GridLayout? iconRow;
    public UIItem? iconTemplate;

    public event Action<UIMailEntry>? OnClaim;

    public MailEntry? Mail { get; private set; }

    private Cells<UIItem> Icons => field ??= new(iconTemplate!);

    protected override void Init()
    {
        iconTemplate?.Close();
        buttonClaim?.Clicked += OnClickClaim;
    }

    public void SetUp(MailEntry? mail)
    {
        Mail = mail;
        if (mail == null)
            return;
        textTitle?.Content = Read(mail.Title);
        textBody?.Content = Read(mail.Body);
        textItems?.Content = MailText.FormatItems(mail);
        textExpire?.Content = MailText.FormatExpire(mail);
        expire?.SetActive(mail.ExpireAt != null);
        closedLetter?.SetActive(mail.HasItems);
        openLetter?.SetActive(!mail.HasItems);
        ShowItemIcons(mail);
        SetClaiming(false);
    }

    /// <summary>Disables the button to claim the items, until the server has answered.</summary>
    public void SetClaiming(bool claiming)
    {
        buttonClaim?.IsInteractable = !claiming;
        textClaimLabel?.Content = RowText.GetText((Mail?.HasItems == true, claiming) switch
        {
            (true, true) => "MailEntryClaiming",
            (true, false) => "MailEntryClaim",
            (false, true) => "MailEntryProcessing",
            (false, false) => "MailEntryOk",
        });
    }

    public void OnClickClaim() => OnClaim?.Invoke(this);

    private static string Read(string? text) => MailText.LocalizeMailText(text) is var own && own.Length > MostSigns ? own[..MostSigns] : own;

    private void ShowItemIcons(MailEntry mail)
    {
        if (iconTemplate == null)
            return;
        Icons.Clear();
        foreach (var item in mail.Items.Take(MostIcons))
        {
            var icon = Icons.Add();
            icon.SetUp(item.Id, item.Amount);
            icon.amountText.Content = $"x{item.Amount}";
        }
        FitIcons();
    }

    // Shows the icons as large as they can be beside the text: up to six in one row, and more in two.
    private void FitIcons()
    {
        if (iconRow == null || Icons.Count == 0)
            return;
        var usual = iconTemplate!.Entity.Get<Element>()!.Width;
        var cells = new Vector2(Math.Min(Icons.Count, IconsInRow), Icons.Count > IconsInRow ? 2 : 1);
        var most = ((iconRow.Entity.Get<Element>()!.Size + iconRow.Gap) / cells) - iconRow.Gap;
        var size = MathF.Min(usual, MathF.Min(most.X, most.Y));
        iconRow.CellSize = new Vector2(size);
        foreach (var icon in Icons)
        {
            icon.Entity.Get<Element>()!.ContentScale = size / usual;
            icon.Transform.LocalScale = new Vector3(size / usual, size / usual, 1);
        }
    }
}
