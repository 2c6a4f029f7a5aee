using System.Numerics;
using Engine.UI;

namespace Game.UI.Common;

/// <summary>
/// Prevents the player from touching anything, or anything except one control. That control is shown above the darkened screen, with a hand that points at
/// it. Once it is pressed, it returns to its place and everything can be touched again.
/// </summary>
[InLobby, InRun]
public sealed class UIBlocking : UIObject, IBlockingView
{
    private const float Darkness = 0.9f;
    private const float HandWidth = 90;
    private const float Aside = 0.35f;   // how far the hand stands from the control's middle, as a part of its width, so that it covers no text

    public required Button button;   // an invisible button that covers the screen and takes all touches
    public required CanvasGroup canvasGroup;
    public required Entity hand;

    private readonly List<Control> pressable = [];   // all buttons inside the control that is pointed at
    private Entity? target;
    private Lifted? lifted;
    private Vector2 pointedAt;
    private Vector2 window;
    private UIPopup? popupBelow;

    /// <summary>Whether the player can touch exactly one control now.</summary>
    public bool IsPointing => Entity.ActiveSelf && target != null;

    public bool IsPointingAt(Entity control) => IsPointing && target == control;

    protected override void Init()
    {
        this.GetUIManager().AddObject(this);
        button.Clicked += static () => { };   // without a handler, a press would tell the player that the feature does not exist yet
        hand.SetActive(false);
        this.GetInApp()?.AddWaitingListener(OnPurchaseWaiting);
        Close();
    }

    protected override void Release()
    {
        this.GetInApp()?.RemoveWaitingListener(OnPurchaseWaiting);
        base.Release();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        canvasGroup.Opacity = 0;
    }

    protected override void Tick(float deltaTime)
    {
        if (target == null)
            return;
        var isThere = target.Exists() && target.ActiveSelf && lifted!.HasHome;
        if (!isThere || this.GetUIManager().GetTopPopup() != popupBelow)
            Close();   // the control has disappeared or a popup has opened or closed: otherwise the screen would stay blocked
        else if (window != Runtime.Current.Screen.Size)
            Focus(target, pointedAt.X, pointedAt.Y);   // the window has changed its size and the control its place, so the hand has to move too
    }

    protected override void OnClose()
    {
        PutBack();
        base.OnClose();
    }

    /// <summary>Darkens the screen and lets the player touch only this control.</summary>
    public void PointAt(Entity control)
    {
        Open();
        Focus(control, control.Get<Element>() is { } box ? box.Local.Center.X + (box.Width * Aside) : 0, 0);
    }

    /// <summary>Lets the player touch only this control. The hand points at (x, y), seen from the control's middle.</summary>
    public void Focus(Entity control, float x, float y)
    {
        canvasGroup.Opacity = Darkness;
        PutBack();
        control.GetInParents<PopUp>()?.Rest();   // ends the growing of a popup that is just opening, as the lifted control keeps its present size
        (target, lifted) = (control, new Lifted(control, Entity));
        (pointedAt, window, popupBelow) = (new Vector2(x, y), Runtime.Current.Screen.Size, this.GetUIManager().GetTopPopup());
        control.GetAllInChildren(pressable, includeInactive: true);
        foreach (var part in pressable)
            part.Clicking += Close;
        hand.SetParent(control);
        hand.Transform.ResetLocal();
        hand.Transform.LocalPosition = new Vector3(x, y, 0);
        if (hand.Transform.Position.X + HandWidth > Runtime.Current.Screen.Width)
            PointFromTheLeft(control, x, y);
        hand.SetActive(true);
    }

    private void PointFromTheLeft(Entity control, float x, float y)
    {
        var middle = control.Get<Element>()?.Local.Center.X ?? 0;
        hand.Transform.LocalPosition = new Vector3((2 * middle) - x, y, 0);
        hand.Transform.LocalScale = new Vector3(-1, 1, 1);
    }

    // Blocks all touches while a purchase is being made.
    private void OnPurchaseWaiting(bool isWaiting)
    {
        if (isWaiting)
            Open();
        else
            Close();
    }

    private void PutBack()
    {
        hand.SetActive(false);
        hand.SetParent(Entity);
        foreach (var part in pressable)
            part.Clicking -= Close;
        pressable.Clear();
        lifted?.PutBack();
        (target, lifted) = (null, null);
    }
}
