namespace Game.Sound;

/// <summary>Lets animation clips play sound effects by their number.</summary>
public sealed class AAniAfx : SceneObject
{
    public List<AAfxSound?> afxs = [];

    protected override void Init()
    {
        foreach (var afx in afxs)
            afx?.PlaySound(false);
    }

    public void AniEventPlayAfx(int index)
    {
        if (index < afxs.Count)
            afxs[index]?.PlaySound(true);
    }
}
