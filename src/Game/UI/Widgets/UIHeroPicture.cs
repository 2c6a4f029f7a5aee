using Engine.Tweens;
using Engine.UI;
using Game.Fights.Characters.Heroes;
using Game.Play;

namespace Game.UI.Widgets;

/// <summary>A hero as it lives, with the player's companion in its hand; its drawing until it has come.</summary>
public sealed class UIHeroPicture : UIObject
{
    private PictureFrame frame = null!;
    private ARenderTexture? painter;
    private int hero;

    /// <summary>False while something stands before it that would not hide all of it.</summary>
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

    /// <summary>Without a weapon he holds the companion of the player.</summary>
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

    /// <summary>For joy about something new.</summary>
    public void Hop() => Tween.PunchScale(Transform, new(-0.04f, 0.07f, 0), 0.4f, vibrations: 2).Unscaled();
}
