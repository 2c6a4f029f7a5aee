using Game.Fights.Characters;

namespace Game.UI.Rooms;

/// <summary>Tells new players that the hero can break urns to get gold. The panel closes after a few seconds, because monsters may stand behind it.</summary>
[InRun]
public sealed class UITutorialWeapon : UIObject
{
    private const float ReadSec = 4;

    public required Entity root;

    private readonly Cooldown shown = new();

    protected override void Init()
    {
        Close();
        this.GetUIManager().AddObject(this);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        root.SetActive(true);
        shown.Start(ReadSec, () => root.SetActive(false));
    }

    protected override void Release()
    {
        shown.Stop();
        base.Release();
    }
}
