namespace Game.Fights.Characters;

/// <summary>
/// A sign on the floor for one lesson of the tutorial. It appears after the player has read the lesson, and goes when the player has
/// done what it asks. It never appears for lessons that were completed before.
/// </summary>
public sealed class Guide : SceneObject
{
    private static readonly List<Guide> guides = [];

    public int tutorialId;

    protected override void Init()
    {
        if (DataBase.HasLoaded && !DataBase.Current.GetTutorial().IsCompleted(tutorialId))
            guides.Add(this);
        Entity.SetActive(false);
    }

    protected override void Release()
    {
        guides.Remove(this);
        base.Release();
    }

    public static void ShowGuides(int tutorialId) => Switch(tutorialId, isOn: true);

    public static void HideGuides(int tutorialId) => Switch(tutorialId, isOn: false);

    private static void Switch(int tutorialId, bool isOn)
    {
        for (var i = 0; i < guides.Count; i++)
        {
            if (guides[i].tutorialId == tutorialId)
                guides[i].Entity.SetActive(isOn);
        }
    }
}
