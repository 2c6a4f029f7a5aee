using Engine.UI;
using Game.Services.Consent;
using Game.UI.Common;
using Sdk.Consent;

namespace Game.UI.Start;

/// <summary>The first view for a new player, which asks for consent to the terms. The game goes on when the popup has closed.</summary>
public sealed class UIPopupPrivacyConfirm : UIPopup
{
    public required RichText textMessage;
    public required Button btnConfirm;

    /// <summary>The popup, which only the first scene of the game contains; null in all others.</summary>
    public static UIPopupPrivacyConfirm? Instance { get; private set; }

    public override bool ClosesWithBackKey => false;

    protected override void Init()
    {
        Instance = this;
        base.Init();
        btnConfirm.Clicked += OnConfirm;
        textMessage.Entity.Add(new TextLinkHandler());
    }

    protected override void Release()
    {
        if (Instance == this)
            Instance = null;
        base.Release();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        textMessage.SetLocalizedText(PrivacyConsent.SendsReports ? "Consent_MessageSent" : "Consent_Message");
    }

    /// <summary>Called by the buttons for terms and privacy, which keys and game pad can reach. They cannot press the links in the text.</summary>
    public void OpenPage(string link) => TextLinkHandler.Open(link);

    public void OnConfirm()
    {
        AgreementPrefs.SaveAgreement(terms: true, privacy: true, optional: false);
        Close();
    }
}
