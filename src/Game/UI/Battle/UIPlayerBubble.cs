using System.Numerics;
using Engine.Tweens;
using Game.Fights;
using Game.Fights.Characters;
using Game.Play;

namespace Game.UI.Battle;

/// <summary>A sign that appears above the hero when a fight begins.</summary>
public sealed class UIPlayerBubble : UIObject
{
    private const float PunchSec = 0.3f;
    private const float HoldSec = 0.4f;
    private const float ShrinkSec = 0.15f;

    public required Entity attention;
    public required Entity question;

    private Tween popSequence;

    protected override void Init()
    {
        attention.SetActive(false);
        question.SetActive(false);
        this.GetMode<DungeonMode>()?.News.FightBegan += ShowAttention;
    }

    protected override void OnAfterFrame(float frameTime)
    {
        if (attention.ActiveSelf && this.GetPlayer()?.GetBone(BoneType.UIHp) is { } bone)
            Transform.Position = bone.GetScreenPosition();
    }

    public void ShowAttention()
    {
        if (this.GetPlayer() is { Entity.ActiveInHierarchy: true })
            PlayPop(attention);
    }

    private void PlayPop(Entity sign)
    {
        popSequence.Kill();
        sign.SetActive(true);
        var place = sign.Transform;
        place.LocalScale = Vector3.One;
        popSequence = Tween.Sequence()
            .Append(Tween.PunchScale(place, new Vector3(0, 0.3f, 0), PunchSec, vibrations: 5))
            .Interval(HoldSec)
            .Append(Tween.Scale(place, 0, ShrinkSec).Ease(Ease.InBack))
            .OnEnded(() => sign.SetActive(false));
    }
}
