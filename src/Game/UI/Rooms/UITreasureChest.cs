using Game.Fights.Characters;
using Game.UI.Store;

namespace Game.UI.Rooms;

/// <summary>The bubble above a chest that the hero can open.</summary>
public sealed class UITreasureChest : UIBoneView
{
    public required UITreasureChestButton btn1;
    public required UITreasureChestButton btn2;
    public required UIBannerNoAd uiBannerNoAd;
    public required Entity frame;
    public required Entity adFrame;   // a larger frame for chests that are opened by an advertisement, with room for the banner

    public UITreasureChestButton Button1 => btn1;

    public void SetUp(ABone target, bool isAd)
    {
        SetUp(target);
        uiBannerNoAd.SetUp(isAd);
        frame.SetActive(!uiBannerNoAd.Entity.ActiveSelf);
        adFrame.SetActive(uiBannerNoAd.Entity.ActiveSelf);
        btn1.Close();
        btn2.Close();
    }
}
