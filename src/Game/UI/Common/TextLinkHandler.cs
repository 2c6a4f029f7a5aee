using Engine.UI;
using Sdk.Support;

namespace Game.UI.Common;

/// <summary>Opens the links of the text on its entity in the browser.</summary>
public sealed class TextLinkHandler : Component, IPointerClick, IPressArea
{
    public void OnPointerClick(in PointerEvent pointer)
    {
        if (Entity.Get<RichText>()?.FindLink(pointer.Position) is { } link)
            Open(link);
    }

    /// <summary>Opens a link in the browser. The company's own pages have short names, such as "terms"; every other link must be a complete address.</summary>
    public static void Open(string link)
    {
        var region = RowText.GetSystemLanguage() == Language.KR ? HelpDeskRegion.KR : HelpDeskRegion.Global;
        Runtime.Current.Application.OpenAddress(link switch
        {
            "terms" => LegalConfig.Instance.GetTermsUrl(region),
            "privacy" => LegalConfig.Instance.GetPrivacyUrl(region),
            _ => link,
        });
    }
}
