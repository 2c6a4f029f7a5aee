using System.Numerics;
using Engine.UI;
using Game.Fights.Characters;
using Game.Play;
using Game.Sound;
using Game.UI.Widgets;

namespace Game.UI.Battle.Weapons;

/// <summary>Throws a grenade as soon as it is touched, and shows where it would go.</summary>
public sealed class UIThrowButton : UIObject
{
    public required Entity ani;
    public required Element arrow;
    public required UIMagazine magazine;
    public required UIIcon icon;
    public required Button button;
    public required Entity sign;   // of the first lesson

    public event Action? OnThrow;

    protected override void Init()
    {
        button.Entity.Get<AButtonClickSound>()?.Enabled = false;   // the hero answers
        button.WentDown += () =>
        {
            Guide.HideGuides(Lesson.Grenade);
            OnThrow?.Invoke();
        };
        SetArrow(Vector3.UnitX);
    }

    // Where nobody is left it would only lie over the room.
    protected override void Tick(float deltaTime) => sign.SetActive(this.GetMode<DungeonMode>()?.GetLiveMonsterCount() > 0);

    /// <param name="itemId">of the grenades</param>
    /// <param name="level">makes no difference to the eye</param>
    public void SetUp(int itemId, int level)
    {
        _ = level;
        icon.SetUp(this.GetTableStore().FindItem(itemId).Icon);
    }

    public void SetArrow(Vector3 direction) => ArrowAround.Turn(arrow, Entity, direction.Flat());

    public void StartReload(float seconds) => magazine.StartReload(seconds);

    /// <summary>Shows what the run has left; the weapon's own magazine holds one shot.</summary>
    public void RefreshCount(int rounds, int size)
    {
        _ = (rounds, size);
        magazine.SetCount(DataBase.Current.GetDungeon().GetHero().GetThrowWeapon().GetAmmo());
    }

    public bool IsReady() => magazine.IsReady();
}
