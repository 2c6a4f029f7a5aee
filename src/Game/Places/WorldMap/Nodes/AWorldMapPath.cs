/*
 * Switches between one entity for lit steps and one for unlit steps; the animator stays off from
 * Init until PlayOpen, which does not itself choose between the two entities.
 */
using Engine.Animation;

namespace Game.Places.WorldMap.Nodes;

public enum WorldMapPathType
{
    Dungeon = 0,
    Probe = 1,
    SubDungeon = 2,
}

/// <summary>Steps from one node to another. They light up when the dungeon that opens the path has been cleared.</summary>
public sealed class AWorldMapPath : SceneObject
{
    public int conditionDungeonId;
    public required Entity goActive;
    public required Entity goDeactive;
    public WorldMapPathType pathType;

    private Animator? animator;

    public WorldMapPathType PathType => pathType;

    public int ConditionDungeonId => conditionDungeonId;

    protected override void Init()
    {
        animator = Entity.Get<Animator>();
        animator?.Enabled = false;
    }

    public void SetUp()
    {
        // Reaching the condition exactly is enough: with a condition of 12, a top dungeon of 11
        // leaves the path inactive and 12 makes it active.
        if (DataBase.Current.GetRecord().GetRecord(RecordType.TopDungeon, 0) < conditionDungeonId)
            ShowInactive();
        else
            ShowActive();
    }

    public void ShowActive() => Show(isActive: true);

    public void ShowInactive() => Show(isActive: false);

    public void PlayOpen() => animator?.Enabled = true;

    private void Show(bool isActive)
    {
        goActive.SetActive(isActive);
        goDeactive.SetActive(!isActive);
    }
}
