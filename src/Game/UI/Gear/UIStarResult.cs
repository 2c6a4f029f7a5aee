using Engine.Tweens;
using Engine.UI;
using Game.Play;
using Game.Sound;

namespace Game.UI.Gear;

/// <summary>Celebrates a new star of a hero or a companion.</summary>
public abstract class UIStarResult : UIObject, IShowsNews
{
    public Image[] stars = [];

    public event Action? onClose;   // raised the next time the view closes; after that, the listeners are removed

    public bool IsBusy => Entity.ActiveSelf;

    protected override void Init()
    {
        this.GetUIManager().AddObject(this);
        SoundKit.AddSound(Entity, GetType().Name, "sound");   // a sound that plays each time that the view opens
        Close();
    }

    protected override void OnClose()
    {
        base.OnClose();
        if (!DataBase.HasLoaded)
            return;
        Once.Call(ref onClose);
    }

    protected void ShowStars(int count)
    {
        for (var i = 0; i < stars.Length; i++)
        {
            stars[i].SetSprite(i < count ? "icon/star-on" : "icon/star-off");
            stars[i].Transform.LocalScale = new(1);
        }
        if (count > 0 && count <= stars.Length)
            Land(stars[count - 1].Transform);
    }

    // Lets the new star land on its place: it starts large and shrinks.
    private static void Land(Transform star)
    {
        star.LocalScale = new(5);
        Tween.Sequence().Unscaled()
            .Append(Tween.Scale(star, 0.9f, 0.35f).Ease(Ease.InCubic))
            .Append(Tween.Scale(star, 1.35f, 0.12f).Ease(Ease.OutCubic))
            .Append(Tween.Scale(star, 1.2f, 0.1f));
    }
}
