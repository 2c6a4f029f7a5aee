using Game.UI.Lobby.Camp.Bubbles;

namespace Game.UI.Widgets;

/// <summary>Marks a button behind which something waits for the player.</summary>
public sealed class UIRedDot : UIObject
{
    private const float CheckSec = 3;

    public Type levelUpType;
    public required Entity root;

    private double nextCheckTime;

    public enum Type
    {
        Equip = 0,
        Weapon = 1,
        Relic = 2,
        RelicSummon = 3,
        BeginnerQuest = 4,
        Fortune = 5,
        Laboratory = 6,
        Quest = 7,
        Store = 8,
        BattlePass = 9,
        Probe = 10,
        Star = 11,
        BaseCamp = 12,
        BaseCampLevelUp = 13,
        HeroRelic = 14,
        HeroUpgrade = 15,
        Roguelike = 16,
    }

    public static bool BaseCampLevelUp() => UIBubbleBaseCamp.CanRankUp() || UIBubbleTraining.CanTrainAny();

    protected override void Init()
    {
        base.Init();
        root.SetActive(false);
    }

    protected override void Tick(float deltaTime)
    {
        var now = Runtime.Current.Clock.GameTime;
        if (now < nextCheckTime)
            return;
        nextCheckTime = now + CheckSec;
        // The others get something to say with their pages.
        root.SetActive(levelUpType == Type.BaseCampLevelUp && BaseCampLevelUp());
    }
}
