namespace Game.Fights.Characters;

public enum BoneType
{
    Root = 0,

    /// <summary>The middle of the body, at which others aim. It turns to where the figure faces.</summary>
    Center = 1,
    RightHand = 2,

    /// <summary>The hand that holds the weapon.</summary>
    LeftHand = 3,
    UIHp = 4,
    UIMagazine = 5,
    UISpeech = 6,
    Light = 7,

    /// <summary>The point between the feet, from which ranges are measured.</summary>
    Ground = 8,
    Head = 9,
}
