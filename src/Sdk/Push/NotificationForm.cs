using Engine.UI;
using Sdk.Forms;

namespace Sdk.Push;

/// <summary>Asks the player whether he allows notifications.</summary>
public sealed class NotificationForm : SystemForm
{
    public required Button btnYes;
    public required Button btnNo;

    public static Task<bool> Ask()
    {
        var (form, answer) = (Open<NotificationForm>(), new TaskCompletionSource<bool>());
        form.btnYes.Clicked += () => Close(true);
        form.btnNo.Clicked += () => Close(false);
        return answer.Task;

        void Close(bool isAllowed)
        {
            form.Entity.Destroy();
            answer.SetResult(isAllowed);
        }
    }
}
