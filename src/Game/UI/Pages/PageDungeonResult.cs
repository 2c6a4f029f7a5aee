namespace Game.UI.Pages;

/// <summary>The run is over. From here on it is not played any more, whenever the game is closed.</summary>
public sealed class PageDungeonResult : PageActivity
{
    protected override async Task OnEnter()
    {
        await base.OnEnter();
        DataBase.Current.GetDungeon().SetEnd(true);
        DataBase.Current.SaveProgress();
    }

    protected override void OnUpdate(float deltaTime) { }

    protected override Task OnLeave() => Task.CompletedTask;
}
