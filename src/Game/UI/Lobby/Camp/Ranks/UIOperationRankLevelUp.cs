using Engine.UI;
using Game.Play;
using Game.Sound;
using Game.UI.Common;

namespace Game.UI.Lobby.Camp.Ranks;

/// <summary>Tells what the new rank of the camp has unlocked. Shown when the buildings of the new rank have appeared.</summary>
[InLobby]
public sealed class UIOperationRankLevelUp : UIObject, IShowsNews
{
    public required UIOperationRank operationRank;

    private ASound sound = null!;
    private CanvasGroup canvasGroup = null!;

    public event Action? Closed;

    public bool IsBusy => Entity.ActiveSelf;

    protected override void Init()
    {
        sound = SoundKit.AddSound(Entity, nameof(UIOperationRankLevelUp), "sound");
        canvasGroup = Entity.GetOrAdd<CanvasGroup>();
        this.GetUIManager().AddObject(this);
        Close();
    }

    public void SetUp(int rank)
    {
        sound.Entity.SetActive(false);
        operationRank.SetUp(rank);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        CraftEffect().Forget();
    }

    protected override void OnClose()
    {
        base.OnClose();
        Closed?.Invoke();
    }

    private async Task CraftEffect()
    {
        canvasGroup.Opacity = 0;
        var blocking = this.GetUIManager().FindObject<UIBlocking>();
        blocking?.Open();
        try
        {
            await (this.GetMode<LobbyMode>()?.BaseCamp?.CraftEffect() ?? Task.CompletedTask);
        }
        finally
        {
            blocking?.Close();
            canvasGroup.Opacity = 1;   // if an error stops the fading-in, the player must still see the view and be able to close it
        }
        sound.Entity.SetActive(true);
    }
}
