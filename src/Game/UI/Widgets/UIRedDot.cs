namespace Game.UI.Widgets;

/// <summary>Marks a button behind which something waits. The pages that would have something to say come later, so it stays hidden.</summary>
public sealed class UIRedDot : UIObject
{
    public string levelUpType = "";
    public required Entity root;

    protected override void Init()
    {
        base.Init();
        root.SetActive(false);
    }
}
