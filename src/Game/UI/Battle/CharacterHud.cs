using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Characters.Heroes;
using Game.Fights.Weapons;
using Game.UI.Battle.Weapons;

namespace Game.UI.Battle;

/// <summary>The health bar and the damage numbers above a character. Outside a battle screen neither is shown.</summary>
public sealed class CharacterHud(ACharacter owner) : ICharacterHud
{
    private const float ForEverSec = 99999;
    private const float MomentSec = 1;
    private const float UsualReach = 1.3f;   // the distance from the middle of an average figure to its health bar

    private readonly APlayer? hero = owner as APlayer;
    private UIHpBar? bar;
    private UIBossHpBar? bossBar;
    private UIDamage? reserved;
    private UIDamage? pellets;   // the number on the screen that adds up the damage of all pellets of a shot
    private Action<UIDamage>? endPellets;

    private UIBossTitle? Title => owner.GetUIManager().FindIfThere<UIBossTitle>();

    private HUD? Hud => owner.GetUIManager().FindIfThere<HUD>();

    public void Reserve()
    {
        TakeBar();
        bar?.Close();
        reserved ??= Hud?.AllocateDamage();
        reserved?.Close();
    }

    public void Refresh()
    {
        bar?.SetHp(owner.GetHp()).SetMaxHp(owner.GetHpMax()).SetShield(owner.GetShield());
        bossBar?.SetHp(owner.GetHp()).SetMaxHp(owner.GetHpMax());
    }

    public void ShowAlways()
    {
        TakeBar();
        bar?.HideElite().ShowFor(ForEverSec).Open();
    }

    public void ShowForMoment()
    {
        TakeBar();
        if (bossBar == null)   // a boss has its bar at the edge of the screen; another one above the boss would cover its face
            bar?.ShowFor(MomentSec).Open();
        Refresh();
    }

    public void Announce(int monsterId) => Title?.Show(monsterId);

    public void BeginFight(HitterType type, int monsterId)
    {
        TakeBar();
        if (type == HitterType.Elite)
            bar?.ShowElite();
        else
            bar?.HideElite();
        bar?.Close();
        if (type != HitterType.Boss)
            return;
        bossBar = owner.GetUIManager().FindObjects<UIBossHpBar>().FirstOrDefault(free => !free.Entity.ActiveSelf);   // null in practice fights, where bosses have no bar
        bossBar?.SetName(monsterId).Open();
        Title?.Leave();
        Refresh();
    }

    public void SetVisible(bool visible)
    {
        bar?.Entity.SetActive(visible);
        if (hero == null || owner.GetUIManager().FindIfThere<UIFixedWeaponMagazine>() is not { } magazine)
            return;
        if (visible && hero.GetFixedWeapon() != null)
            magazine.Open();
        else
            magazine.Close();
    }

    public void Close()
    {
        bar?.Close();
        bossBar?.Close();
        bossBar = null;
    }

    public void Release()
    {
        Close();
        if (bar != null)
            Hud?.ReleaseHpBar(bar.SetTarget(null));
        Hud?.ReleaseDamage(reserved);
        (bar, pellets, reserved) = (null, null, null);
    }

    public void ShowPerfectReload() => Hud?.AllocateDamage()?.ShowPerfectReload(owner.GetCenterPosition());

    public void ShowDamage(in HitInfo hit)
    {
        if (Hud is not { } hud)
            return;
        var place = FindNumberPlace();
        if (hero == null && hit.HitType == HitType.HeadShot)
            owner.GetUIManager().FindObject<UIHeadShot>()?.Play();
        if (hit.Weapon?.ableShowMiss == true && hit.HitType is HitType.Evade or HitType.Miss)
        {
            var word = hud.AllocateDamage();
            if (hit.HitType == HitType.Evade)
                word?.ShowEvade(place);
            else
                word?.ShowMiss(place);
            return;
        }
        var view = hit.Weapon is AShotGun ? pellets ??= TakeForPellets(hud) : hud.AllocateDamage();
        var (damage, isCritical) = (MathF.Max(0, hit.Damage), hit.HitType == HitType.Critical);
        if (hero != null)
            view?.Hit(damage, isCritical, place);
        else
            view?.ShowDamage(damage, isCritical, place);
    }

    // Damage numbers start in the middle of a figure, but higher if the figure is tall, so that they do not cover its face.
    private Vector3 FindNumberPlace()
    {
        var place = owner.GetCenterPosition();
        var top = owner.GetBone(BoneType.UIHp)?.Transform.Position.Y ?? place.Y;
        return place with { Y = MathF.Max(place.Y, top - UsualReach) };
    }

    private UIDamage? TakeForPellets(HUD hud)
    {
        var view = hud.AllocateDamage();
        if (view != null)
            view.OnComplete += endPellets ??= EndPellets;
        return view;
    }

    private void EndPellets(UIDamage ended)
    {
        if (pellets == ended)
            pellets = null;
        Hud?.ReleaseDamage(ended);
    }

    private void TakeBar()
    {
        if (bar == null && Hud?.AllocateHpBar() is { } taken)
            bar = taken.SetTarget(owner.GetBone(BoneType.UIHp)).SetSide(hero != null);
        Refresh();
    }
}
