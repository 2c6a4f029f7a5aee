using Engine.Tweens;
using Engine.UI;
using Game.Fights.Characters.Heroes;
using Game.Play;

namespace Game.UI.Widgets;

/// <summary>A moving picture of a hero with the player's companion in hand. Until it is ready, a drawing is shown.</summary>
public sealed class UIHeroPicture : UIObject
{
    private PictureFrame frame = null!;
    private ARenderTexture? painter;
    private int hero;

    /// <summary>False hides the picture, for example when a view in front of it would cover only a part of it.</summary>
    public bool IsVisible { set => frame.Enabled = value; }

    protected override void Init()
    {
        frame = Entity.Get<PictureFrame>()!;
        frame.Overhang = ARenderTexture.Overhang;
    }

    protected override void Tick(float deltaTime) => frame.Picture = painter.Exists() ? painter.FindPicture(hero) : null;

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (painter.Exists())
            painter.RemoveViewer();
        painter = null;
    }

    /// <summary>Shows a hero with a weapon, or with the player's companion if there is none.</summary>
    public void Show(int heroId, int weaponId = 0)
    {
        hero = heroId;
        frame.Placeholder = Icons.GetIcon(DataBase.Current.Tables.FindHeroNew(heroId).Illust);
        if (painter == null && Entity.ActiveInHierarchy)
        {
            painter = this.GetPlayMode()?.RenderTexture;
            painter?.AddViewer();
        }
        painter?.RequestWithWeapon(heroId, weaponId);
    }

    public void Hop() => Tween.PunchScale(Transform, new(-0.04f, 0.07f, 0), 0.4f, vibrations: 2).Unscaled();
}
