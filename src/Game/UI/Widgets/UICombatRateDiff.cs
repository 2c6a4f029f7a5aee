using System.Numerics;
using Engine.Tweens;
using Engine.UI;
using Game.Sound;
using Game.Stats;
using Game.UI.Common;

namespace Game.UI.Widgets;

/// <summary>Shows each change of the player's combat rate. Several changes can be visible at the same time.</summary>
[InLobby]
public sealed class UICombatRateDiff : UIObject
{
    private const float ShownSec = 1.2f;
    private const float FadeSec = 0.3f;
    private const float Rise = 10;   // the number rises only a little, so that it covers neither titles nor buttons

    public required UIToastCombatRate origin;

    protected override void Init()
    {
        origin.Entity.SetActive(false);
        ViewOrder.Raise(this, ViewOrder.Bubble);   // above popups, because most things that change the combat rate are done there
        CombatRate.OnChangeHandler += OnCombatRateChanged;
    }

    protected override void Release()
    {
        CombatRate.OnChangeHandler -= OnCombatRateChanged;
        base.Release();
    }

    private void OnCombatRateChanged(int before, int now)
    {
        if (now > before && this.GetSoundManager() is { } sounds && sounds.IsAfxOn() && SoundCues.Load().Find(nameof(UIObject), "count") is { } counting)
            Runtime.Current.Sound.Play(counting, sounds.GetAfxGroup());
        Life(before, now).Forget();
    }

    private async Task Life(int before, int now)
    {
        var toast = origin.Entity.Copy().Get<UIToastCombatRate>()!;
        toast.SetUp(before, now);
        toast.Entity.SetActive(true);
        var group = toast.Entity.GetOrAdd<CanvasGroup>();
        group.TakesTouches = false;
        await Tween.Sequence().Unscaled()
            .Append(Tween.LocalMove(toast.Transform, toast.Transform.LocalPosition + new Vector3(0, Rise, 0), ShownSec))
            .Append(Tween.Value(() => group.Opacity, value => group.Opacity = value, 0, FadeSec)).Done(GetCancellationToken());
        if (toast.Exists())
            toast.Entity.Destroy();
    }
}
