using Engine.Tweens;
using Engine.UI;
using Game.Sound;
using Game.UI.Widgets;

namespace Game.UI.Gear.Heroes;

/// <summary>Celebrates a hero's new star.</summary>
public sealed class UIUpgradeHeroResult : UIObject
{
    public required UIHeroPicture hero;
    public Image[] stars = [];

    public Action? onClose;   // called once

    protected override void Init()
    {
        base.Init();
        this.GetUIManager()?.AddObject(this);
        SoundKit.AddSound(Entity, nameof(UIUpgradeHeroResult), "sound");   // rings whenever the view opens
        Close();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        var heroId = HeroStrength.SelectedHero;
        hero.Show(heroId);
        var count = DataBase.Current.GetLobby().GetHeroDatas().GetHero(heroId).GetStar();
        for (var i = 0; i < stars.Length; i++)
        {
            stars[i].SetSprite(i < count ? "icon/star-on" : "icon/star-off");
            stars[i].Transform.LocalScale = new(1);
        }
        if (count > 0 && count <= stars.Length)
            Land(stars[count - 1].Transform);
    }

    protected override void OnClose()
    {
        base.OnClose();
        if (!DataBase.HasLoaded)
            return;
        this.GetCombatRate()?.RecalculateCombatRate();
        var called = onClose;
        onClose = null;
        called?.Invoke();
    }

    // The new star comes down from near the player's nose.
    private static void Land(Transform star)
    {
        star.LocalScale = new(5);
        Tween.Sequence().Unscaled()
            .Append(Tween.Scale(star, 0.9f, 0.35f).Ease(Ease.InCubic))
            .Append(Tween.Scale(star, 1.35f, 0.12f).Ease(Ease.OutCubic))
            .Append(Tween.Scale(star, 1.2f, 0.1f));
    }
}
