using Engine.UI;

namespace Game.UI.Common;

/// <summary>Opens the links of the text on its entity in the browser.</summary>
public sealed class TextLinkHandler : Component, IPointerClick, IPressArea
{
    private const string MakersSite = "https://ambergate.example";

    public void OnPointerClick(in PointerEvent pointer)
    {
        if (Entity.Get<RichText>()?.FindLink(pointer.Position) is { } link)
            Open(link);
    }

    /// <summary>The maker's own pages have short names; anything else must be an address.</summary>
    public static void Open(string link)
    {
        var isKorean = RowText.GetSystemLanguage() == Language.KR;
        Runtime.Current.Application.OpenAddress(link switch
        {
            "terms" => MakersSite + (isKorean ? "/policies" : "/terms-of-use"),
            "privacy" => MakersSite + (isKorean ? "/privacy" : "/privacy-policy"),
            _ => link,
        });
    }
}
