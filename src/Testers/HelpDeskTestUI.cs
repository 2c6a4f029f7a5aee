/*
 * Draws a form for opening the help desk with test data and for changing a single value in it.
 * Write keeps what is typed in the fields of the class, and a press hands those values to
 * HelpDeskLauncher as pairs of a DomType and a text. The region buttons send email and member
 * number together, while "Set Value & Reload" sends just the chosen pair.
 */
using Engine;
using Engine.UI.Panels;
using Sdk.Support;

namespace Testers;

internal sealed class HelpDeskTestUI : TesterPanel
{
    private static readonly PanelStyle label = PanelStyle.Label with { FontSize = 24 };
    private static readonly PanelStyle field = PanelStyle.Field with { FontSize = 24, Height = 50 };
    /// <summary>
    /// Write casts a position in this array straight to DomType, so the members must be numbered 0,
    /// 1, 2 and so on without gaps.
    /// </summary>
    private static readonly string[] kindNames = Enum.GetNames<DomType>();

    private string testEmail = "tester@ambergate.example";
    private string testMemberNumber = "12345";
    private int selectedKind;
    private string valueText = "";

    protected override void Write(PanelWriter panel)
    {
        using (panel.Area(new Rect(panel.Width * 0.05f, panel.Height * 0.05f, panel.Width * 0.9f, panel.Height * 0.9f), PanelStyle.Box))
        {
            panel.Label("=== HelpDesk Test ===", label with { Height = 50 });
            panel.Space(20);
            panel.Label("Test Data:", label with { Height = 40 });
            testEmail = WriteField(panel, "Email:", 150, testEmail);
            panel.Space(10);
            testMemberNumber = WriteField(panel, "MemberNo:", 150, testMemberNumber);
            panel.Space(20);
            panel.Label("Open HelpDesk:", label);
            using (panel.Row())
            {
                if (Press(panel, "Global", 80))
                    Open(HelpDeskRegion.Global);
                if (Press(panel, "KR", 80))
                    Open(HelpDeskRegion.KR);
            }
            panel.Space(30);
            panel.Label("=== Change Value Test ===", label with { Height = 40 });
            panel.Label("Type:", label);
            selectedKind = panel.SelectionGrid(selectedKind, kindNames, 4, PanelStyle.Button with { FontSize = 24, Height = 40 });
            panel.Space(10);
            valueText = WriteField(panel, "Value:", 100, valueText);
            panel.Space(10);
            // Press stands first because it also draws the button; with the operands swapped, the
            // button would vanish while the value is empty. An empty value makes a press do
            // nothing. The launcher's current Region is passed on, so the region stays as it is.
            if (Press(panel, "Set Value & Reload", 70) && valueText.Length > 0)
                HelpDeskLauncher.Open(HelpDeskLauncher.Region, ((DomType)selectedKind, valueText));
            panel.Space(20);
            if (Press(panel, "Close", 60))
                HelpDeskLauncher.Close();
        }
    }

    /// <summary>
    /// Gives back the text after this draw's edits; the caller must store it, or typing is lost.
    /// </summary>
    private static string WriteField(PanelWriter panel, string name, float width, string text)
    {
        using (panel.Row())
        {
            panel.Label(name, label, width);
            return panel.TextField(text, field);
        }
    }

    private static bool Press(PanelWriter panel, string text, float height) => panel.Button(text, PanelStyle.Button with { FontSize = 24, Height = height });

    private void Open(HelpDeskRegion region) =>
        HelpDeskLauncher.Open(region, (DomType.EmailAddress, testEmail), (DomType.MemberNumber, testMemberNumber));
}
