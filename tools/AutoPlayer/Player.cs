using System.Numerics;
using Engine.Input;
using Game.Play;
using Game.UI.Battle.Wheels;
using Game.UI.Common;
using Game.UI.Pages;
using Sdk.Ads.House;

namespace AutoPlayer;

/// <summary>
/// Plays the game as somebody who has understood it: with keys and taps only, from wherever it stands. Call
/// <see cref="Think"/> before each frame.
/// </summary>
public sealed class Player(Runtime runtime, int seed)
{
    private const int MostOffers = 4;        // taken one after another: some come again at once, such as the gun that was laid down
    private const double WayOnSeconds = 3;
    private const double ThoughtSeconds = 0.05;
    private const double RestEverySeconds = 26;
    private const double RestSeconds = 12;
    private const double LookSeconds = 0.2;
    private const float PotionAt = 0.35f;

    private readonly Hands hands = new(runtime);
    private readonly Views views = new(runtime);
    private Fighter? fighter;
    private Wanderer? wanderer;
    private Caution? caution;
    private int offersTaken;
    private double offersFrom;
    private double nextThought;
    private IErrand[]? errands;
    private (string Text, double Since) reading = ("", 0);
    private (object? Page, double Since) seen;

    private IErrand[] Errands => errands ??=
    [
        .. IsThorough ? (IErrand[])[new QuestSeeker(runtime), new SideRunner(runtime)] : [],
        new Collector(runtime), new RelicSeeker(runtime), new FortuneSeeker(runtime), new ProbeSender(runtime), new Camper(runtime), new Summoner(runtime, spendsGems: IsThorough),
        new Unpacker(runtime), new Dresser(runtime), new StarSeeker(runtime, hands),
    ];

    /// <summary>Whether it also takes what quests have earned, plays side runs and spends its gems on guns.</summary>
    public bool IsThorough
    {
        get;
        set => (field, errands) = (value, null);
    }

    /// <summary>What it is doing, for messages.</summary>
    public string Doing { get; private set; } = "";

    /// <summary>Whether it takes the next dungeon by itself when it comes back to the map.</summary>
    public bool EntersDungeons { get; set; } = true;

    /// <summary>Whether it looks into every room and takes what it finds there, before it goes to the goal.</summary>
    public bool Explores { get; set; }

    /// <summary>Whether it takes its time for what it is told and asked, as people do.</summary>
    public bool Reads { get; set; }

    /// <summary>Whether it stands still for a while now and then, as somebody who does not know what comes next.</summary>
    public bool Rests { get; set; }

    public bool IsResting => Rests && runtime.Clock.RealTime % RestEverySeconds < RestSeconds;

    /// <summary>Whether it plays the later stages of a dungeon the hard way.</summary>
    public bool TakesHardWay { get; set; }

    /// <summary>Whether it never steps aside.</summary>
    public bool IsFearless { get; set; }

    /// <summary>What it knows of the attacks that it meets; null for all, as somebody who has fought everybody many times.</summary>
    public Experience? Experience { get; set; }

    public void Think()
    {
        if (runtime.Interlude is AdScreen commercial)
        {
            Watch(commercial);
            return;
        }
        hands.Move();
        if (IsResting && Framework.GetInstance()?.GetCurrentMode() is DungeonMode)
        {
            Do("rests", hands.LetGo);
            return;
        }
        if (Framework.GetInstance()?.GetCurrentMode() is not { } mode || hands.IsBusy || runtime.Clock.RealTime < nextThought)
            return;
        nextThought = runtime.Clock.RealTime + ThoughtSeconds;
        if (Reads && IsReading(mode))
        {
            Do("reads", hands.LetGo);
            return;
        }
        if (Reads && views.Find("skipButton") is { } fast)
        {
            Do("hurries", () => hands.Tap(fast));
            return;
        }
        if (Reads && mode.GetUIManager().FindIfThere<UIRouletteWeapon>() is { Entity.ActiveInHierarchy: true, result.ActiveInHierarchy: true })
        {
            Do("has seen it", () => hands.Tap(new Vector2(runtime.Screen.Width / 2, runtime.Screen.Height / 4)));
            return;
        }
        if (mode is LobbyMode && mode.GetUIManager().FindIfThere<UIBlocking>()?.Entity.ActiveInHierarchy != true
            && mode.GetUIManager().FindIfThere<UITutorial>()?.IsTutorialShowing() != true)
        {
            foreach (var errand in Errands)
            {
                if (errand.FindStep() is not { } step)
                    continue;
                Do(errand.Name, () => hands.Tap(step));
                return;
            }
        }
        if (views.FindAnswer() is { } answer)
        {
            Do($"answers {runtime.Interface.FindAt(answer)?.Name}", () => hands.Tap(answer));
            return;
        }
        if (mode.GetUIManager().FindIfThere<UITutorial>()?.IsTutorialShowing() == true)
        {
            Do("listens", () => hands.Tap(new Vector2(runtime.Screen.Width / 2, runtime.Screen.Height / 4)));
            return;
        }
        if (mode.GetUIManager().FindIfThere<UIBlocking>() is { Entity.ActiveInHierarchy: true } blocking)
        {
            if (blocking.hand is { ActiveInHierarchy: true, Parent: { } control } && views.PlaceIn(control) is { } shown)
                Do("follows the hand", () => hands.Tap(shown));
            else
                Do("waits", Reads ? () => hands.Tap(new Vector2(runtime.Screen.Width / 2, runtime.Screen.Height / 4)) : hands.LetGo);
            return;
        }
        switch (mode)
        {
            case DungeonMode dungeon when mode.GetCurrentPage() is PageDungeon && dungeon.Player is { } hero && !hero.IsDead():
                Play(dungeon);
                break;
            case LobbyMode when EntersDungeons && !Array.Exists(Errands, errand => errand.HasWork) && mode.GetCurrentPage() is PageWorldMap { IsMoving: false }:
                Do("looks at the map", () => Tap(views.Find("moveTopDungeonButton") != null ? "moveTopDungeonButton" : "dungeon"));   // after advice to go elsewhere
                break;
            case LobbyMode when EntersDungeons && mode.GetCurrentPage() is not (null or PageWorldMap) && views.Find("mapTab") != null:
                Do("goes back to the map", () => Tap("mapTab"));   // a lesson has led it here
                break;
            case LobbyMode when EntersDungeons && mode.GetCurrentPage() is PageLobbyRoguelike:   // the hand has led it there
                Do("climbs the tower", () => Tap("btnEnter"));
                break;
            default:
                hands.LetGo();
                break;
        }
    }

    // Whoever reads also looks round where he has just arrived.
    private bool IsReading(ModeActivity mode)
    {
        const float LookSeconds = 1.2f;
        const float LettersPerSecond = 17;
        const double GraspSeconds = 0.7;
        var tutorial = mode.GetUIManager().FindIfThere<UITutorial>();
        var text = tutorial?.IsTutorialShowing() == true ? tutorial.dialogue.text.Content : mode.GetUIManager().GetTopPopup()?.GetType().Name ?? "";
        if (mode.GetCurrentPage() is var page && page != seen.Page)
            seen = (page, runtime.Clock.RealTime);
        if (text != reading.Text)
            reading = (text, runtime.Clock.RealTime);
        if (text.Length == 0)
            return mode is LobbyMode && runtime.Clock.RealTime - seen.Since < LookSeconds;
        return runtime.Clock.RealTime - reading.Since < GraspSeconds + (text.Length / LettersPerSecond);
    }

    // To its end, as it stands between the player and his reward or his way on.
    private void Watch(AdScreen commercial)
    {
        Doing = "watches a commercial";
        if (commercial.IsWatched && views.PlaceIn(commercial.btnClose.Entity) is { } close)
            runtime.Input.Tap(close);
    }

    private void Play(DungeonMode mode)
    {
        if (fighter?.Mode != mode)
            (fighter, wanderer, caution) = (new Fighter(runtime, hands, mode, seed), new Wanderer(runtime, mode, Explores, TakesHardWay), new Caution(runtime, hands, seed, Experience));
        if (mode.Player!.GetHp() < PotionAt * mode.Player.GetHpMax())
            hands.Press(Key.F);
        if (fighter.FindWay() is { } step)
            Do("fights", () => Walk(mode, step, fighter.Courage));
        else if (runtime.Clock.RealTime >= offersFrom && FindOffer() is { } offer)
            Do("takes an offer", () => Take(offer));
        else
            Do("walks " + wanderer!.Target, () => Walk(mode, wanderer.FindWay(), knowsFloor: true));
    }

    private void Walk(DungeonMode mode, Vector2 way, float courage = 0, bool knowsFloor = false) =>
        hands.Walk(IsFearless ? way : caution!.Choose(mode.Player!, way, courage, knowsFloor));

    private Vector2? FindOffer()
    {
        var offer = views.FindOffer();
        if (offer == null)
            offersFrom = runtime.Clock.RealTime + LookSeconds;
        return offer;
    }

    private void Take(Vector2 offer)
    {
        hands.Tap(offer);
        if (++offersTaken < MostOffers)
            return;
        (offersTaken, offersFrom) = (0, runtime.Clock.RealTime + WayOnSeconds);
    }

    private void Tap(string control)
    {
        if (views.Find(control) is { } place)
            hands.Tap(place);
    }

    private void Do(string what, Action action)
    {
        Doing = what;
        action();
    }
}
