using Game.Sound;

namespace Game.Play;

public static class TooPoor
{
    /// <summary>Shows a message. Always returns false, so that a purchase can return the result directly.</summary>
    public static bool Tell(IPoolable asker, string key = "NotEnoughCost")
    {
        asker.GetUIManager().ShowToast(RowText.GetText(key));
        asker.GetSoundManager()?.PlayCue(nameof(TooPoor), "sound");
        return false;
    }
}
