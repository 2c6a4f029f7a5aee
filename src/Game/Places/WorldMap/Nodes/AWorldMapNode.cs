using Engine.Animation;
using Game.Sound;

namespace Game.Places.WorldMap.Nodes;

/// <summary>A thing on the world map that can be tapped. Its look follows from the player's progress alone.</summary>
public abstract class AWorldMapNode : SceneObject
{
    public Entity? goHand;   // points at the node in tutorials

    private Animator? animator;

    public abstract int Id { get; }

    protected override void Init()
    {
        animator = Entity.Get<Animator>();
        if (animator != null)
            animator.Enabled = false;
        ShowHand(false);
    }

    /// <summary>Gives it the look that the player's progress asks for.</summary>
    public abstract void SetUp();

    /// <summary>Plays how it opens.</summary>
    public virtual void PlayOpen()
    {
        this.GetSoundManager()?.PlayCue(nameof(AWorldMapNode), "open");
        if (animator != null)
            animator.Enabled = true;
    }

    public virtual void ShowClosed() { }

    public void ShowHand(bool show) => goHand?.SetActive(show);

    protected static DataBase Data => DataBase.Current;

    protected static int TopDungeon => Data.GetRecord().GetRecord(RecordType.TopDungeon, 0);

    protected Animator? Animator => animator;
}
