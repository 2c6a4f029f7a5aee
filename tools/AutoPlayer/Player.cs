using System.Numerics;
using Engine.Input;
using Game.Play;
using Game.UI.Battle.Wheels;
using Game.UI.Common;
using Game.UI.Pages;
using Game.UI.Store.Money;
using Sdk.Ads.House;

namespace AutoPlayer;

/// <summary>Plays the game like a person who understands it, only with keys and taps, from any situation. Call <see cref="Think"/> before each frame.</summary>
public sealed class Player(Runtime runtime, int seed)
{
    private const int MostOffers = 4;        // offers taken in a row, because some come again at once, such as a gun that was just put down
    private const double WayOnSeconds = 3;
    private const double ThoughtSeconds = 0.05;
    private const double RestEverySeconds = 26;
    private const double RestSeconds = 12;
    private const double LookSeconds = 0.2;
    private const double LeadSeconds = 2.5;   // how long a player who is led waits for a hint before he does what he wants himself
    private const float PotionAt = 0.35f;

    private readonly Hands hands = new(runtime);
    private readonly Views views = new(runtime);
    private Fighter? fighter;
    private Wanderer? wanderer;
    private Caution? caution;
    private int offersTaken;
    private double offersFrom;
    private double nextThought;
    private Errand[]? errands;
    private (Sight Sight, double Since, bool IsRead) reading;
    private (object? Page, double Since) seen;
    private (object? Visit, double QuietFrom, bool IsFree) lead;

    private Errand[] Errands => errands ??=
    [
        .. IsThorough ? (Errand[])[new QuestSeeker(), new SideRunner()] : [],
        new Collector(), new RelicSeeker(), new FortuneSeeker(), new ProbeSender(hands), new Camper(), new Summoner(spendsGems: IsThorough), new Unpacker(), new Dresser(hands),
        new StarSeeker(hands),
    ];

    /// <summary>Whether the player also claims the rewards of quests, plays side runs and spends gems on guns.</summary>
    public bool IsThorough
    {
        get;
        set => (field, errands) = (value, null);
    }

    /// <summary>What the player is doing, for messages.</summary>
    public string Doing { get; private set; } = "";

    /// <summary>Whether the player enters the next dungeon when he comes back to the map.</summary>
    public bool EntersDungeons { get; set; } = true;

    /// <summary>Whether the player visits every room and takes what is there before he goes to the goal.</summary>
    public bool Explores { get; set; }

    /// <summary>Whether the player takes time to read texts, as people do.</summary>
    public bool Reads { get; set; }

    /// <summary>Whether the player sometimes stands still, like a person who does not know what comes next.</summary>
    public bool Rests { get; set; }

    public bool IsResting => Rests && runtime.Clock.RealTime % RestEverySeconds < RestSeconds;

    /// <summary>Whether the player chooses hard mode in the later stages of a dungeon.</summary>
    public bool TakesHardWay { get; set; }

    /// <summary>Whether the player does in the lobby first what hands, speeches and popups ask for, and what he wants himself only afterwards.</summary>
    public bool IsLed { get; set; }

    /// <summary>How often the player has pressed something since he came to the lobby because a hand, a speech or a popup asked for it.</summary>
    public int AskedPresses { get; private set; }

    /// <summary>Raised in the lobby when a player who reads has seen what lies in front of him, and is about to go on.</summary>
    public event Action<Sight>? HasRead;

    /// <summary>Whether the player never dodges.</summary>
    public bool IsFearless { get; set; }

    /// <summary>What the player knows of the monsters' attacks; null when he knows them all.</summary>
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
        var isTold = mode.GetUIManager().FindIfThere<UIBlocking>()?.Entity.ActiveInHierarchy == true || mode.GetUIManager().FindIfThere<UITutorial>()?.IsTutorialShowing() == true;
        var mayChoose = MayChoose(mode, isTold);
        if (mode.GetUIManager().FindViews<UIGoods>().Any(goods => goods.IsBusy))
        {
            Press("sees what has come", new Vector2(runtime.Screen.Width / 2, runtime.Screen.Height / 10));   // below the things, which would tell about themselves
            return;
        }
        if (mode is LobbyMode && !isTold && mayChoose)
        {
            foreach (var errand in Errands)
            {
                var step = errand.FindStep();
                if (hands.IsBusy)
                    Doing = errand.Name;   // the player drags a list or the map towards what he looks for
                else if (step is not { } place)
                    continue;
                else if (lead.IsFree)
                    Do(errand.Name, () => hands.Tap(place));
                else
                    Press(errand.Name, place);
                return;
            }
        }
        if (views.FindAnswer() is { } answer)
        {
            Press($"answers {runtime.Interface.FindAt(answer)?.Name}", answer);
            return;
        }
        if (mode.GetUIManager().FindIfThere<UITutorial>()?.IsTutorialShowing() == true)
        {
            Press("listens", new Vector2(runtime.Screen.Width / 2, runtime.Screen.Height / 4));
            return;
        }
        if (mode.GetUIManager().FindIfThere<UIBlocking>() is { Entity.ActiveInHierarchy: true } blocking)
        {
            if (blocking.hand is { ActiveInHierarchy: true, Parent: { } control } && views.PlaceIn(control) is { } shown)
                Press("follows the hand", shown);
            else
                Do("waits", Reads ? () => hands.Tap(new Vector2(runtime.Screen.Width / 2, runtime.Screen.Height / 4)) : hands.LetGo);
            return;
        }
        switch (mode)
        {
            case LobbyMode when !mayChoose:
                hands.LetGo();
                break;
            case DungeonMode dungeon when mode.GetCurrentPage() is PageDungeon && dungeon.Player is { } hero && !hero.IsDead():
                Play(dungeon);
                break;
            case LobbyMode when EntersDungeons && !Array.Exists(Errands, errand => errand.HasWork) && mode.GetCurrentPage() is PageWorldMap { IsMoving: false }:
                // Some advice leads to another part of the map.
                Do("looks at the map", () => Tap(views.Find("moveTopDungeonButton") != null ? "moveTopDungeonButton" : "dungeon"));
                break;
            case LobbyMode when EntersDungeons && mode.GetCurrentPage() is not (null or PageWorldMap) && views.Find("mapTab") != null:
                Do("goes back to the map", () => Tap("mapTab"));   // a lesson has led the player to another page
                break;
            case LobbyMode when EntersDungeons && mode.GetCurrentPage() is PageLobbyRoguelike:   // the hand that points at buttons has led the player there
                Do("climbs the tower", () => Tap("btnEnter"));
                break;
            default:
                hands.LetGo();
                break;
        }
    }

    // Whether the player may do what he wants himself. In each visit of the lobby he stays free from the first quiet moment on.
    private bool MayChoose(ModeActivity visit, bool isTold)
    {
        var now = runtime.Clock.RealTime;
        if (lead.Visit != visit)
        {
            lead = (visit, now, !IsLed || visit is not LobbyMode);
            AskedPresses = 0;
        }
        if (isTold || Sight.Find(visit.GetUIManager()).Name.Length > 0 || visit.GetCurrentPage() is null or PageWorldMap { IsMoving: true })
            lead.QuietFrom = now;
        lead.IsFree |= now - lead.QuietFrom > LeadSeconds;
        return lead.IsFree || (!isTold && visit.GetUIManager().IsShowingNews());   // news have to be closed
    }

    private void Press(string what, Vector2 place) => Do(what, () =>
    {
        hands.Tap(place);
        AskedPresses++;
    });

    // A player who reads also looks around at each new place.
    private bool IsReading(ModeActivity mode)
    {
        const float LookSeconds = 1.2f;
        const float LettersPerSecond = 17;
        const double GraspSeconds = 0.7;
        var sight = Sight.Find(mode.GetUIManager());
        if (mode.GetCurrentPage() is var page && page != seen.Page)
            seen = (page, runtime.Clock.RealTime);
        if (sight != reading.Sight)
            reading = (sight, runtime.Clock.RealTime, false);
        if (sight.Name.Length == 0)
            return mode is LobbyMode && runtime.Clock.RealTime - seen.Since < LookSeconds;
        if ((IsLed && Sight.IsBeingSaid(mode.GetUIManager())) || runtime.Clock.RealTime - reading.Since < GraspSeconds + (sight.Text.Length / LettersPerSecond))
            return true;
        if (!reading.IsRead && mode is LobbyMode)
            HasRead?.Invoke(sight);
        reading.IsRead = true;
        return false;
    }

    // Watches commercials to the end, because they stand between the player and his reward or his way on.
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
