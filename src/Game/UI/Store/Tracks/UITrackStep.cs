using System.Globalization;
using Engine.UI;
using Game.Play.Tracks;

namespace Game.UI.Store.Tracks;

public abstract class UITrackStep : UIObject
{
    public required Entity goActive;
    public required Entity goDisable;
    public required UITrackLink link;
    public Text[] textStep = [];

    public void SetUp(RewardTrack track, IRewardStep step)
    {
        goActive.SetActive(track.IsReached(step));
        goDisable.SetActive(!track.IsReached(step));
        foreach (var text in textStep)
            text.Content = track.GetMark(step).ToString(CultureInfo.InvariantCulture);
        if (step.IsLast)
        {
            link.Close();
            return;
        }
        link.Open();
        if (track.IsPassed(step))
            link.SetLinked();
        else
            link.SetUnlinked();
    }
}

/// <summary>The line from one step to the next.</summary>
public abstract class UITrackLink : UIObject
{
    public required Entity goLink;
    public required Entity goUnlink;

    public void SetLinked() => Show(isLinked: true);

    public void SetUnlinked() => Show(isLinked: false);

    private void Show(bool isLinked)
    {
        goLink.SetActive(isLinked);
        goUnlink.SetActive(!isLinked);
    }
}
