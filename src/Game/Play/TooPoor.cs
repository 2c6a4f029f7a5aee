using Game.Sound;

namespace Game.Play;

/// <summary>The player wants something that he cannot pay.</summary>
public static class TooPoor
{
    /// <summary>Tells him so, and answers false for whoever says whether it worked.</summary>
    public static bool Tell(IPoolable asker, string key = "NotEnoughCost")
    {
        asker.GetUIManager().ShowToast(RowText.GetText(key));
        asker.GetSoundManager()?.PlayCue(nameof(TooPoor), "sound");
        return false;
    }
}
