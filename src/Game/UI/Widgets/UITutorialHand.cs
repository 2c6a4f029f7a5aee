using System.Numerics;

namespace Game.UI.Widgets;

/// <summary>A hand that points at a control. It is visible while the tutorial explains that control.</summary>
public sealed class UITutorialHand : UIObject
{
    private const float Way = 14;   // the distance that the hand moves to and fro
    private const float PerSecond = 1.6f;

    private static readonly List<UITutorialHand> hands = [];

    public enum Type
    {
        Enter = 0,
        BaseCamp = 1,
        Quest = 2,
        Equip = 3,
        Summon = 4,
        Store = 5,
        SpecialMission = 6,
        Worlmap = 7,
        Training = 8,
        Relic = 9,
        Fortune = 10,
    }

    public Type type;

    private Vector3 home;
    private float time;

    protected override void Init()
    {
        home = Transform.LocalPosition;
        hands.Add(this);
        Entity.SetActive(false);
    }

    protected override void Tick(float deltaTime)
    {
        time += deltaTime * PerSecond;
        var way = Way * (0.5f - (0.5f * MathF.Cos(time * MathF.Tau)));
        Transform.LocalPosition = home + new Vector3(way, -way, 0);
    }

    protected override void Release()
    {
        hands.Remove(this);
        base.Release();
    }

    /// <summary>Shows all hands of this kind, and hides all others.</summary>
    public static void Activate(Type type)
    {
        foreach (var hand in hands)
            hand.Entity.SetActive(hand.type == type);
    }

    public static void HideAll()
    {
        foreach (var hand in hands)
            hand.Entity.SetActive(false);
    }

    /// <summary>Removes all hands from the list, before new scenes add theirs.</summary>
    public static void Clear() => hands.Clear();
}
