using Game.Sound;
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Results;

/// <summary>Shows things that the player got, one after the other, each with the sound that the cues have for the view, if any.</summary>
public abstract class DropParade : UIObject
{
    private const float FirstPauseSec = 0.1f;
    private const float PauseSec = 0.2f;

    public required UIItem itemPrefab;
    public required Entity itemRoot;

    private ASound? sound;
    private int showing;

    private Cells<UIItem> Cells => field ??= new(itemPrefab);

    protected override void Init()
    {
        base.Init();
        itemPrefab.Close();
        if (SoundCues.Load().Find(GetType().Name, "sound") != null)
        {
            sound = SoundKit.AddSound(Entity, GetType().Name, "sound");
            sound.enablePlaySound = false;
        }
        this.GetUIManager()?.AddObject(this);
        Close();
    }

    public void SetUp(List<Drop> drops)
    {
        Open();
        Show(drops, ++showing).Forget();
    }

    private async Task Show(List<Drop> drops, int number)
    {
        Cells.Clear();
        for (var i = 0; i < drops.Count; i++)
        {
            await Wait.Seconds(i == 0 ? FirstPauseSec : PauseSec, GetCancellationToken());
            if (number != showing)
                return;   // the next one has begun
            Cells.Add().SetUp(drops[i].Id, 0, drops[i].Amount, able: true);
            sound?.PlayUiSound(true);
        }
    }
}
