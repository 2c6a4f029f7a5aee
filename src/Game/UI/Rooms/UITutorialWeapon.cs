using Game.Fights.Characters;

namespace Game.UI.Rooms;

/// <summary>
/// Tells new players what else the hero can shoot at. The panel closes as soon as it has been read, because monsters may
/// stand behind it.
/// </summary>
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
