using Engine.Animation;
using Game.Sound;

namespace Game.Places.WorldMap.Nodes;

/// <summary>Something on the world map that the player can tap. Its look depends only on the player's progress.</summary>
public abstract class AWorldMapNode : SceneObject
{
    public Entity? goHand;   // a hand that points at the node while the player is taught to tap it

    public abstract int Id { get; }

    protected override void Init()
    {
        Animator = Entity.Get<Animator>();
        Animator?.Enabled = false;
        ShowHand(false);
    }

    /// <summary>Updates the look to the player's progress.</summary>
    public abstract void SetUp();

    public virtual void PlayOpen()
    {
        this.GetSoundManager()?.PlayCue(nameof(AWorldMapNode), "open");
        Animator?.Enabled = true;
    }

    public virtual void ShowClosed() { }

    public void ShowHand(bool show) => goHand?.SetActive(show);

    protected static DataBase Data => DataBase.Current;

    protected static int TopDungeon => Data.GetRecord().GetRecord(RecordType.TopDungeon, 0);

    protected Animator? Animator { get; private set; }
}
