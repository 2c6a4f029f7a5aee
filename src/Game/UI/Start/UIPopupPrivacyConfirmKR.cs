using Engine.UI;
using Game.Services.Consent;
using Game.UI.Common;
using Sdk.Consent;

namespace Game.UI.Start;

/// <summary>Like <see cref="UIPopupPrivacyConfirm"/>, but for players in Korea, who have to be asked about each point.</summary>
public sealed class UIPopupPrivacyConfirmKR : UIPopup
{
    public required Toggle toggle_Terms;
    public required Toggle toggle_PrivacyPolicy;
    public required Toggle toggle_OptionalPrivacyPolicy;
    public required Entity reports;   // says that reports go to the makers
    public required Button btnConfirm;
    public required Button btnConfirmAll;
    public required Button btnTerms;
    public required Button btnPrivacyPolicy;

    /// <summary>The popup, which only the first scene of the game contains; null in all others.</summary>
    public static UIPopupPrivacyConfirmKR? Instance { get; private set; }

    public override bool ClosesWithBackKey => false;

    protected override void Init()
    {
        Instance = this;
        base.Init();
        btnTerms.Clicked += () => TextLinkHandler.Open("terms");
        btnPrivacyPolicy.Clicked += () => TextLinkHandler.Open("privacy");
        btnConfirm.Clicked += OnConfirm;
        btnConfirmAll.Clicked += OnConfirmAll;
        toggle_Terms.Changed += _ => RefreshConfirm();
        toggle_PrivacyPolicy.Changed += _ => RefreshConfirm();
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
        reports.SetActive(PrivacyConsent.SendsReports);
        RefreshConfirm();
    }

    public bool CanConfirm() => toggle_Terms.IsOn && toggle_PrivacyPolicy.IsOn;

    public void RefreshConfirm() => btnConfirm.Entity.SetActive(CanConfirm());

    public void OnConfirm()
    {
        if (!CanConfirm())
            return;
        AgreementPrefs.SaveAgreement(toggle_Terms.IsOn, toggle_PrivacyPolicy.IsOn, toggle_OptionalPrivacyPolicy.IsOn);
        Close();
    }

    public void OnConfirmAll()
    {
        AgreementPrefs.SaveAgreement(terms: true, privacy: true, optional: true);
        Close();
    }
}
