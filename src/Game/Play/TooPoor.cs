using Game.Sound;

namespace Game.Play;

/// <summary>The player wants something that he cannot pay.</summary>
public static class TooPoor
{
    /// <summary>Tells him so, and answers false for whoever says whether it worked.</summary>
    public static bool Tell(IPoolable asker)
    {
        asker.GetUIManager()?.ShowToast(RowText.GetText("NotEnoughCost"));
        asker.GetSoundManager()?.PlayCue(nameof(TooPoor), "sound");
        return false;
    }
}
