using Engine.UI;
using Game.Play.Purchases;
using Game.UI.Common;
using Game.UI.Store.Money;

namespace Game.UI.Store.Vip;

/// <summary>Today's gifts, the passes, and the offer for a game without advertisements.</summary>
[InLobby, InRun]
public sealed class UIPopupVIP : UIPopup, IShowsPurchases
{
    private const float PresentsHeight = 296;

    public required Element panel;
    public required Text heading;
    public required Entity shine;
    public required UIStoreFreeItem freeItem;
    public required UIStoreAdFree adFree;
    public required ScrollView scrollRect;
    public required UIBannerFirstIAP bannerFirstIAP;

    private UIStoreVIPItem[] passes = [];
    private float fullHeight;
    private string? onlyPid;

    protected override void Init()
    {
        base.Init();
        fullHeight = panel.Size.Y;
        passes = [.. Entity.GetAllInChildren<UIStoreVIPItem>(includeInactive: false)];
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        onlyPid = null;
        SetUp();
    }

    public void SetUp()
    {
        freeItem.SetUp();
        freeItem.LogAdOffer();
        adFree.SetUp();
        foreach (var pass in passes)
            pass.SetUp();
        bannerFirstIAP.SetUp();
        heading.SetLocalizedText(this.HasStore() ? "UI_VIP" : "UI_Presents");
        scrollRect.Entity.SetActive(this.HasStore());
        shine.SetActive(this.HasStore());
        panel.Size = panel.Size with { Y = this.HasStore() ? fullHeight : PresentsHeight };
        if (onlyPid != null)
            ShowOnly(onlyPid);
    }

    public void RefreshPurchases()
    {
        if (IsOpen())
            SetUp();
    }

    public void ScrollTo(Element pass)
    {
        scrollRect.Offset = scrollRect.Range;
        scrollRect.Show(pass);
    }

    /// <summary>Opens the popup with only one of the passes.</summary>
    public void OpenVipProduct(string pid)
    {
        Open();
        ShowOnly(pid);
    }

    private void ShowOnly(string pid)
    {
        onlyPid = pid;
        adFree.Close();
        foreach (var pass in passes)
        {
            if (pass.Pid == pid)
                pass.Open();
            else
                pass.Close();
        }
    }
}
