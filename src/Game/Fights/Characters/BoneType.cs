namespace Game.Fights.Characters;

/// <summary>The places on a figure that others ask for.</summary>
public enum BoneType
{
    Root = 0,

    /// <summary>What is aimed at; it turns to where the figure faces.</summary>
    Center = 1,
    RightHand = 2,

    /// <summary>Holds the weapons.</summary>
    LeftHand = 3,
    UIHp = 4,
    UIMagazine = 5,
    UISpeech = 6,
    Light = 7,

    /// <summary>Between the feet; ranges are measured from here.</summary>
    Ground = 8,
    Head = 9,
}
