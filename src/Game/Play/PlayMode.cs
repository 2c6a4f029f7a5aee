using Game.Characters.Heroes;

namespace Game.Play;

/// <summary>Base of the modes in which the player has a hero: lobby and dungeon.</summary>
public abstract class PlayMode : ModeActivity
{
    /// <summary>The hero in the scene; null until it is loaded.</summary>
    public APlayer? Player { get; protected set; }

    public bool IsLoadingHero { get; private set; }

    public bool IsHeroLoadIdle() => !IsLoadingHero;

    /// <summary>Fetches the selected hero, unless it is there already.</summary>
    public async Task LoadHero()
    {
        var tables = GetFramework().GetTableStore();
        var selected = DataBase.Current.GetRecord().GetRecord(RecordType.SelectedHeroId, 0);
        if (IsLoadingHero || (Player.Exists() && Player.GetHeroId() == selected))
            return;
        IsLoadingHero = true;
        try
        {
            var row = HeroNewQueries.FindHeroNew(tables, selected);
            if (!row.IsValid())
                row = HeroNewQueries.GetFirstHero(tables);
            Player = await this.GetSceneObjectFactory().Allocate<APlayer>(row.Path);
            this.GetGameCamera()?.SetTarget(Player);
        }
        finally
        {
            IsLoadingHero = false;   // whoever wants to change the hero waits for it
        }
    }

    /// <summary>Another hero takes the place of the one in the scene.</summary>
    public async Task ChangePlayer(int heroId)
    {
        await Wait.Until(IsHeroLoadIdle);
        DataBase.Current.GetRecord().SetRecord(RecordType.SelectedHeroId, heroId);
        var place = Player?.Transform.Position;
        ReleaseHero();
        await LoadHero();
        if (Player is not { } player)
            return;
        if (place is { } known)
            player.Transform.Position = known;
        await player.SetUpLobby(heroId, Configs.Current.lobbyWeapon);
    }

    protected void ReleaseHero()
    {
        Player.Restore();
        Player = null;
    }
}
