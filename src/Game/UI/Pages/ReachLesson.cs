using Game.Fights;
using Game.UI.Rooms;

namespace Game.UI.Pages;

/// <summary>
/// Tells the player to go closer when the hero has stood too far away to shoot for a while. Ends for good when the player has followed this a few times.
/// </summary>
internal sealed class ReachLesson(PageDungeon page)
{
    private const float PatienceSec = 1.5f;
    private const int Enough = 3;

    private float waitingSec;
    private bool isTold;

    private static Engine.Storage.Settings Stored => Runtime.Current.Settings;

    public void Tick(float deltaTime)
    {
        if (!isTold && Stored.GetInt(StoredNotes.StepsCloser) >= Enough)
            return;
        var isOutOfReach = page.GetPlayer()?.IsOutOfReach == true;
        waitingSec = isOutOfReach ? waitingSec + deltaTime : 0;
        if (isTold && !isOutOfReach)
        {
            if (page.GetPlayer()?.HasTarget() == true)
                Stored.SetInt(StoredNotes.StepsCloser, Stored.GetInt(StoredNotes.StepsCloser) + 1);
            Stop();
        }
        // The sign is also used by the first lessons. If they show it now, it stays as it is.
        if (isTold || waitingSec < PatienceSec || page.GetUIManager().FindObject<UITutorialFixedWeapon>() is not { Entity.ActiveSelf: false } sign)
            return;
        isTold = true;
        sign.Tell(tooFar: true);
        sign.Open();
    }

    public void Stop()
    {
        if (isTold)
            page.GetUIManager().FindObject<UITutorialFixedWeapon>()?.Close();
        isTold = false;
    }
}
