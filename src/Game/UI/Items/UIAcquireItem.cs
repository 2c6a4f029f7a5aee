/*
 * Plays a reward's flight into the bag, with one tween sequence per icon. Play shows the bag, adds
 * the new icons to a shared count and launches each through Fly. When a sequence ends, Arrive puts
 * the icon back in the pool, lowers the count and plays the effect and sound. Calls may overlap:
 * they share the bag, the pool and the count, so the bag is hidden only after the icons of all
 * calls have arrived.
 */
using System.Numerics;
using Engine.Tweens;
using Game.Fights.Characters;
using Game.Sound;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Items;

/// <summary>Lets a reward fly into the player's bag: its icons burst out of the place where the reward was shown, and then fly one by one.</summary>
[InLobby]
public sealed class UIAcquireItem : UIObject
{
    private const float Burst = 128;
    private const float ShortestBurstSec = 0.5f;
    private const float LongestBurstSec = 1;
    private const float ShortestRestSec = 0.2f;
    private const float LongestRestSec = 0.5f;
    private const float FlightSec = 0.5f;
    private const float FirstScale = 0.1f;
    private const float BagPopSec = 0.25f;
    private const float EffectSec = 0.3f;
    private const float BagSec = 0.8f;   // how long the bag stays visible after the last icon has arrived

    public required Entity bag;
    public required UIIcon iconPrefab;
    public required Entity effect;

    private readonly Stack<UIIcon> free = [];
    private readonly Cooldown glow = new();
    private readonly Cooldown rest = new();
    /// <summary>
    /// Icons launched but not yet arrived, summed over overlapping calls: 3 in the air plus a Play
    /// of 2 gives 5.
    /// </summary>
    private int flying;
    private ASound pickupSound = null!;

    protected override void Init()
    {
        bag.SetActive(false);
        effect.SetActive(false);
        iconPrefab.Close();
        ViewOrder.Raise(this, ViewOrder.Bubble);   // above popups, because rewards can come from popups too
        pickupSound = SoundKit.AddSound(Entity, nameof(UIAcquireItem), "pickupSound");
        pickupSound.enablePlaySound = false;
        this.GetUIManager().AddObject(this);
    }

    protected override void Release()
    {
        glow.Stop();
        rest.Stop();
        base.Release();
    }

    /// <param name="position">where the reward was shown</param>
    /// <param name="itemId">the item that flies</param>
    /// <param name="count">how many icons fly</param>
    public void Play(Vector3 position, int itemId, int count)
    {
        var picture = DataBase.Current.Tables.FindItem(itemId).Icon;
        effect.SetActive(false);
        // Cancels a pending hide from an earlier reward, which would otherwise remove the bag
        // while the new icons fly.
        rest.Stop();
        bag.SetActive(true);
        bag.Transform.LocalScale = new Vector3(0.6f, 0.6f, 1);
        Tween.Scale(bag.Transform, 1, BagPopSec).Ease(Ease.OutBack);
        // A negative count launches nothing, so it must not lower the total either.
        flying += Math.Max(0, count);
        for (var i = 0; i < count; i++)
            Fly(picture, position);
        // Matters when count is zero: no icon will arrive to start the timer that hides the bag.
        HideBagWhenDone();
    }

    private void Fly(string picture, Vector3 from)
    {
        var random = this.GetRandom();
        var icon = TakeIcon();
        icon.SetUp(picture);
        icon.Transform.Position = from;
        icon.Transform.LocalScale = new Vector3(FirstScale);
        var burstSec = random.Range(ShortestBurstSec, LongestBurstSec);
        // Burst and growth run together, then come a pause and the flight, so an icon takes
        // between 1.2 and 2 seconds. The random times spread out the arrivals. The bag's position
        // is read here, at launch.
        Tween.Sequence()
            .Append(Tween.Move(icon.Transform, from + (Directions.Scatter() * Burst), burstSec))
            .Join(Tween.Scale(icon.Transform, 1, burstSec))
            .Interval(random.Range(ShortestRestSec, LongestRestSec))
            .Append(Tween.Move(icon.Transform, bag.Transform.Position, FlightSec))
            .OnEnded(() => Arrive(icon));
    }

    private void Arrive(UIIcon icon)
    {
        // The sequence can end after the view or icon is gone, and then nothing here may be
        // touched.
        if (!this.Exists() || !icon.Exists())
            return;
        ReturnIcon(icon);
        effect.SetActive(true);
        glow.Start(EffectSec, () => effect.SetActive(false));
        pickupSound.PlayUiSound(true);
        flying--;
        HideBagWhenDone();
    }

    private UIIcon TakeIcon()
    {
        // Copies the template only when the pool is empty.
        var icon = free.TryPop(out var known) ? known : iconPrefab.Entity.Copy().Get<UIIcon>()!;
        icon.Open();
        return icon;
    }

    private void ReturnIcon(UIIcon icon)
    {
        icon.Close();
        free.Push(icon);
    }

    private void HideBagWhenDone()
    {
        if (flying == 0)
            rest.Start(BagSec, () => bag.SetActive(false));
    }
}
