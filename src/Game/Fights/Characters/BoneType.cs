namespace Game.Fights.Characters;

/// <summary>The places on a figure to which other objects are attached.</summary>
public enum BoneType
{
    Root = 0,

    /// <summary>The point that others aim at; it turns to where the figure faces.</summary>
    Center = 1,
    RightHand = 2,

    /// <summary>Holds the weapon.</summary>
    LeftHand = 3,
    UIHp = 4,
    UIMagazine = 5,
    UISpeech = 6,
    Light = 7,

    /// <summary>Between the feet; ranges are measured from this point.</summary>
    Ground = 8,
    Head = 9,
}
