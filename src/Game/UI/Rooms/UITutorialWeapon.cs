using Game.Fights.Characters;

namespace Game.UI.Rooms;

/// <summary>What else there is to shoot at: shown to new players. Its panel goes as soon as they have read it, as monsters may stand below.</summary>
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
