using Engine;
using Engine.UI;
using Sdk.Forms;

namespace Sdk.Consent;

/// <summary>Asks the player whether he agrees to personal advertisements.</summary>
public sealed class ConsentForm : SystemForm
{
    public required Entity stays;    // says that nothing leaves this machine
    public required Entity leaves;   // says that reports leave this machine
    public required Button btnYes;
    public required Button btnNo;

    public static void Ask(Action<bool> answer)
    {
        var form = Open<ConsentForm>();
        form.stays.SetActive(!PrivacyConsent.SendsReports);
        form.leaves.SetActive(PrivacyConsent.SendsReports);
        form.btnYes.Clicked += () => Close(true);
        form.btnNo.Clicked += () => Close(false);

        void Close(bool mayChoose)
        {
            form.Entity.Destroy();
            answer(mayChoose);
        }
    }
}
