using System.Numerics;
using Engine.UI;
using Game.Fights.Characters;
using Game.Play;
using Game.Sound;
using Game.UI.Widgets;

namespace Game.UI.Battle.Weapons;

/// <summary>The button that throws a grenade as soon as it is touched. Shows the direction of the throw.</summary>
public sealed class UIThrowButton : UIObject
{
    public required Entity ani;
    public required Element arrow;
    public required UIMagazine magazine;
    public required UIIcon icon;
    public required Button button;
    public required Entity sign;   // a hand that marks the button during the first lesson

    public event Action? OnThrow;

    protected override void Init()
    {
        button.Entity.Get<AButtonClickSound>()?.Enabled = false;   // the hero's throw has a sound of its own, so the usual click is switched off
        button.WentDown += () =>
        {
            Guide.HideGuides(Lesson.Grenade);
            OnThrow?.Invoke();
        };
        SetArrow(Vector3.UnitX);
    }

    // The sign that points at the button is hidden while there are no monsters, as there is nothing to throw at.
    protected override void Tick(float deltaTime) => sign.SetActive(this.GetMode<DungeonMode>()?.GetLiveMonsterCount() > 0);

    /// <param name="itemId">the item of the grenades</param>
    /// <param name="level">not shown</param>
    public void SetUp(int itemId, int level)
    {
        _ = level;
        icon.SetUp(this.GetTableStore().FindItem(itemId).Icon);
    }

    public void SetArrow(Vector3 direction) => ArrowAround.Turn(arrow, Entity, direction.Flat());

    public void StartReload(float seconds) => magazine.StartReload(seconds);

    /// <summary>
    /// Shows how many grenades are left for the run. The parameters are not used: they describe the weapon's magazine, which holds a single grenade.
    /// </summary>
    public void RefreshCount(int rounds, int size)
    {
        _ = (rounds, size);
        magazine.SetCount(DataBase.Current.GetDungeon().GetHero().GetThrowWeapon().GetAmmo());
    }

    public bool IsReady() => magazine.IsReady();
}
