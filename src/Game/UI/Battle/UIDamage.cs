using System.Numerics;
using Engine.UI;
using Game.Cameras;

namespace Game.UI.Battle;

/// <summary>A number or word that appears above a hit, rises and fades. It stays over the same place in the world.</summary>
public sealed class UIDamage : UIObject
{
    private const float ShownSec = 0.75f;
    private const float PopSec = 0.14f;
    private const float FadeSec = 0.25f;
    private const float LiftUnits = 150;   // how far above a fighter a number starts, so that it does not cover the health bar
    private const float HeroLiftUnits = 180;
    private const float RiseUnits = 60;
    private const float Spread = 20;      // the shown damage varies by up to a twentieth
    private const float Jitter = 0.1f;    // numbers start at slightly different places
    private const float LetterWidth = 0.6f;   // the width of a digit, as a part of the text's size
    private const float WordWidth = 180;
    private const float WordHeight = 40;
    private const float PushPerSec = 700;

    public required Text damageText;
    public required Text damageCriticalText;
    public required Text hitText;
    public required Text hitCriticalText;
    public required Entity miss;
    public required Entity evade;
    public required Entity perfectReload;

    private Canvas canvas = null!;
    private CanvasGroup group = null!;
    private HUD? hud;
    private Vector3 worldPosition;
    private Vector2 size;    // the size of the number or word on the screen
    private float lift;
    private float shownLift;   // follows the lift when a newer number pushes this one up
    private float total;
    private float age;

    // The place on the screen where the number stops rising.
    private Vector2 Goal => (this.GetGameCamera()?.GetViewCamera()?.WorldToScreen(worldPosition) ?? default) + new Vector2(0, lift);

    /// <summary>Raised once, when the number has disappeared.</summary>
    public event Action<UIDamage>? OnComplete;

    public HUD? Hud => hud ??= this.GetUIManager().FindObject<HUD>();

    protected override void Init()
    {
        canvas = Entity.GetOrAdd<Canvas>();
        group = Entity.GetOrAdd<CanvasGroup>();
        group.TakesTouches = false;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        (total, age, OnComplete) = (0, 0, null);
        HideAll();
    }

    protected override void Tick(float deltaTime)
    {
        age += deltaTime;
        shownLift = MathF.Min(lift, shownLift + (PushPerSec * deltaTime));
        Pose();
        if (age >= ShownSec)
            AnimationCompleted();
    }

    public void SetSortingOrder(int order) => canvas.Order = order;

    /// <summary>Shows damage that the hero deals. The damage of all pellets of one shot is added up in one number.</summary>
    public void ShowDamage(float damage, bool isCritical, Vector3 position)
    {
        age = 0;
        lift = LiftUnits;
        ShowNumber(damage, isCritical ? damageCriticalText : damageText, isCritical, position);
    }

    /// <summary>Shows damage that the hero takes.</summary>
    public void Hit(float damage, bool isCritical, Vector3 pos)
    {
        lift = HeroLiftUnits;
        ShowNumber(damage, isCritical ? hitCriticalText : hitText, isCritical, pos);
    }

    public void ShowMiss(Vector3 position) => ShowWord(miss, position, LiftUnits);

    public void ShowEvade(Vector3 position) => ShowWord(evade, position, HeroLiftUnits);

    public void ShowPerfectReload(Vector3 position) => ShowWord(perfectReload, position, HeroLiftUnits);

    public void HideAll() => SetAll(false);

    /// <summary>Shows each number and word for a moment before the fights, because drawing a text for the first time is slow.</summary>
    public void WarmUp()
    {
        SetAll(true);
        HideAll();
    }

    public void AnimationCompleted()
    {
        if (Once.Take(ref OnComplete) is { } complete)
            complete(this);
        else
            Hud?.ReleaseDamage(this);
    }

    private void SetAll(bool isShown)
    {
        damageText.Entity.SetActive(isShown);
        damageCriticalText.Entity.Parent!.SetActive(isShown);   // critical hits have their number in a group of its own, which has to be shown too
        hitText.Entity.SetActive(isShown);
        hitCriticalText.Entity.Parent!.SetActive(isShown);
        miss.SetActive(isShown);
        evade.SetActive(isShown);
        perfectReload.SetActive(isShown);
    }

    private void ShowNumber(float damage, Text text, bool isCritical, Vector3 position)
    {
        HideAll();
        total += damage + this.GetRandom().Range(-damage / Spread, damage / Spread);
        (isCritical ? text.Entity.Parent! : text.Entity).SetActive(true);
        text.Content = NumberFormat.FormatShort(NumberFormat.FloorToInt(total));
        size = new Vector2(text.Size * LetterWidth * text.Content.Length, text.Size);
        Place(position);
    }

    private void ShowWord(Entity word, Vector3 position, float liftUnits)
    {
        lift = liftUnits;
        HideAll();
        word.SetActive(true);
        size = new Vector2(WordWidth, WordHeight);
        Place(position);
    }

    private void Place(Vector3 position)
    {
        worldPosition = position + (Directions.Scatter() * Jitter);
        shownLift = lift;
        if (Hud is { } hud)
            PushUp(hud.Numbers);
        Pose();
    }

    // Makes room for this number: pushes the older ones up that it would cover, and those above them.
    private void PushUp(IReadOnlyList<UIDamage> numbers)
    {
        var (place, top) = (Goal, Goal.Y + (size.Y / 2));
        for (var i = numbers.Count - 1; i >= 0; i--)
        {
            var (other, goal) = (numbers[i], numbers[i].Goal);
            if (other == this || !other.Entity.ActiveSelf || MathF.Abs(goal.X - place.X) >= (size.X + other.size.X) / 2
                || goal.Y - (other.size.Y / 2) >= top || goal.Y + (other.size.Y / 2) <= place.Y - (size.Y / 2))
                continue;
            other.lift += top + (other.size.Y / 2) - goal.Y;
            top += other.size.Y;
        }
    }

    private void Pose()
    {
        if (this.GetGameCamera()?.GetViewCamera() is { } camera)
        {
            var risen = 1 - MathF.Pow(1 - Math.Clamp(age / ShownSec, 0, 1), 3);
            Transform.Position = new Vector3(camera.WorldToScreen(worldPosition) + new Vector2(0, shownLift + (RiseUnits * risen)), 0);
        }
        var pop = Math.Clamp(age / PopSec, 0, 1);
        Transform.LocalScale = new Vector3(0.6f + (0.4f * pop) + (0.35f * MathF.Sin(pop * MathF.PI)));
        group.Opacity = Math.Clamp((ShownSec - age) / FadeSec, 0, 1);
    }
}
