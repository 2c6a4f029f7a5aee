using Engine.Animation;
using Engine.Sound;
using Engine.Tweens;
using Engine.UI;
using Game.Play;
using Game.Sound;

namespace Game.UI.Lobby.Camp.Training;

/// <summary>
/// Shows the hero training with a gun. The buttons that train stay within reach meanwhile: each further press is one more shot, and the animation ends after the
/// last one.
/// </summary>
[InLobby]
public sealed class UITrainingWeaponResult : UIObject, IShowsNews
{
    private const float SkipSpeed = 3;
    private const int NutPackageRank = 5;
    private const int FewNuts = 499;

    private const float Seconds = 1.9f;
    private const double InARowSec = 8;
    private const float ShotVolume = 0.5f;   // makes the shots quieter than the sound of praise that follows

    // The place of each sound in the list of sounds that the animation can play.
    private const int Shot = 0;
    private const int Praise = 1;

    // The course of the animation: the hero fires three shots that shake the dummy, and then the praise appears.
    private static readonly Curve grow = Curves.Points(Ease.OutCubic, (0, 0.6f), (0.12f, 1.08f), (0.18f, 1), (1, 1));
    private static readonly Curve shots = time => time is > 0.2f and < 0.65f && time % 0.15f < 0.05f ? 1 : 0;
    private static readonly Curve praise = Curves.Points(Ease.OutCubic, (0, 0), (0.7f, 0), (0.78f, 1.3f), (0.85f, 1), (1, 1));
    private static readonly AnimatorController training = new AnimatorController()
        .State("Train", Training(0))
        .State("Again", Training(0.58f));

    public required Entity animator;
    public required Image hero;
    public required Image gun;
    public required Text levelTxt;
    public required Button skipButton;

    private readonly List<Lifted> buttons = [];
    private Animator animation = null!;
    private ASound shot = null!;
    private double rowEnd;

    public bool IsBusy => Entity.ActiveSelf;

    protected override void Init()
    {
        animation = animator.Add(new Animator { Controller = training });
        shot = SoundKit.AddSound(Entity, "Weapon/hunting-rifle", "fireSound");
        var praised = SoundKit.AddSound(Entity, nameof(UITrainingWeaponResult), "sound");
        shot.enablePlaySound = praised.enablePlaySound = false;
        shot.Entity.Get<SoundSource>()!.Volume = ShotVolume;
        animator.Add(new AAniSound { sounds = [shot, praised] });
        skipButton.Clicked += OnClickSkip;
        this.GetUIManager().AddObject(this);
        Close();
    }

    /// <summary>Shows the gun that was trained. If several guns were trained together, shows one that the player owns.</summary>
    public void SetUp(WeaponSubCategory category, ItemGrade grade)
    {
        var trained = DataBase.Current.GetLobby().GetInventory().GetFixedWeaponItemsBy(category, grade).FirstOrDefault();
        gun.Sprite = Icons.GetIcon(trained.GetRow().Icon) ?? gun.Sprite;
        levelTxt.Content = NumberFormat.FormatLevel(DataBase.Current.GetOperationRank().GetMaxWeaponLevel(category, grade));
        if (DataBase.Current.Tables.FindWeaponNew(trained.GetId()) is var row && row.IsValid())
            shot.SoundLike(row.Path, "fireSound");
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        hero.Sprite = Icons.GetIcon(DataBase.Current.Tables.FindHeroNew(DataBase.Current.SelectedHero).Illust) ?? hero.Sprite;
        skipButton.Entity.SetActive(true);
        animation.Speed = 1;
        var now = Runtime.Current.Clock.RealTime;
        animation.Play(now < rowEnd ? "Again" : "Train");
        rowEnd = now + InARowSec;
        LiftButtons();
        OfferNuts();
    }

    protected override void OnClose()
    {
        foreach (var button in buttons)
            button.PutBack();
        buttons.Clear();
        base.OnClose();
    }

    /// <param name="start">the part of the animation that is left out, from 0 to 1</param>
    private static Clip Training(float start)
    {
        var clip = new Clip((1 - start) * Seconds)
            .Move("", Channel.ScaleX, Rest(grow))
            .Move("", Channel.ScaleY, Rest(grow))
            .Move("flash", Channel.Active, Rest(shots))
            .Move("hit", Channel.Active, Rest(shots))
            .Move("gun", Channel.Angle, Rest(time => 7 * shots(time)))
            .Move("dummy", Channel.Angle, Rest(time => time is > 0.2f and < 0.7f ? -7 * MathF.Sin(time % 0.15f * 42) : 0))
            .Move("arrow", Channel.ScaleX, Rest(praise))
            .Move("arrow", Channel.ScaleY, Rest(praise));
        foreach (var (sound, time) in new[] { (Shot, 0.3f), (Shot, 0.45f), (Shot, 0.6f), (Praise, 0.7f) })
        {
            if (time > start)
                clip.Event(nameof(AAniSound.AniEventPlaySound), sound, (time - start) * Seconds);
        }
        return clip.Event(nameof(Close));

        Curve Rest(Curve whole) => time => whole(start + (time * (1 - start)));
    }

    private void LiftButtons()
    {
        if (buttons.Count > 0 || this.GetUIManager().GetTopPopup() is not UIPopupTraining popup)
            return;
        popup.Entity.GetInChildren<PopUp>()?.Rest();   // ends the growing of a popup that is just opening, as the lifted buttons keep their present size
        foreach (var button in popup.TrainButtons)
            buttons.Add(new Lifted(button.Entity, Entity));
    }

    // Notes that the player has little scrap left. A package is then offered when the training popup closes.
    private static void OfferNuts()
    {
        var settings = Runtime.Current.Settings;
        if (settings.GetInt(StoredNotes.ScrapOffer) != 0 || DataBase.Current.GetOperationRank().GetLevel() < NutPackageRank
            || DataBase.Current.GetLobby().GetInventory().GetAmount(ItemIds.Scrap) > FewNuts)
            return;
        settings.SetInt(StoredNotes.ScrapOffer, 1);
    }

    private void OnClickSkip()
    {
        animation.Speed = SkipSpeed;
        skipButton.Entity.SetActive(false);
    }
}
