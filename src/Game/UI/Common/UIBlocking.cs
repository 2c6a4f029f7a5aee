using System.Numerics;
using Engine.UI;

namespace Game.UI.Common;

/// <summary>
/// Keeps the player from touching anything, or anything but one control: that one is lifted above the darkness, with a
/// hand that points at it.
/// </summary>
public sealed class UIBlocking : UIObject
{
    private const float Darkness = 0.9f;

    public required Button button;   // takes all touches and does nothing with them
    public required CanvasGroup canvasGroup;
    public required Entity hand;

    private Entity? target;
    private Entity? formerParent;
    private int formerPlace;

    protected override void Init()
    {
        this.GetUIManager()?.AddObject(this);
        button.Clicked += static () => { };   // so that nobody takes it for one that leads nowhere yet
        hand.SetActive(false);
        Close();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        canvasGroup.Opacity = 0;
    }

    protected override void OnClose()
    {
        PutBack();
        base.OnClose();
    }

    /// <summary>Opens and lets the player touch only this.</summary>
    public void PointAt(Entity control)
    {
        Open();
        Focus(control, 0, 0);
    }

    /// <summary>Lets the player touch only this, and points at a place seen from its middle.</summary>
    public void Focus(Entity control, float x, float y)
    {
        canvasGroup.Opacity = Darkness;
        PutBack();
        (target, formerParent, formerPlace) = (control, control.Parent, control.SiblingIndex);
        control.SetParent(Entity);
        hand.SetParent(control);
        hand.Transform.ResetLocal();
        hand.Transform.LocalPosition = new Vector3(x, y, 0);
        hand.SetActive(true);
    }

    private void PutBack()
    {
        hand.SetActive(false);
        hand.SetParent(Entity);
        if (target.Exists() && formerParent.Exists())
        {
            target.SetParent(formerParent);
            target.SiblingIndex = formerPlace;
        }
        (target, formerParent) = (null, null);
    }
}
