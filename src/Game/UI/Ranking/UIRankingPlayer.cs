using System.Globalization;
using Engine.Tweens;
using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Ranking;

/// <summary>The player or a rival in the ranking race, moving from the start to the goal.</summary>
public sealed class UIRankingPlayer : UIObject
{
    private const float MoveSec = 0.5f;

    public required Button button;
    public required UIIcon hero;
    public required Entity myPlayer;
    public required Entity online;
    public required Image slider;
    public required Text txtCombat;
    public required UIRank rank;

    private int index;

    private static RankingDataWrapper Race => DataBase.Current.GetLobby().GetRanking();

    protected override void Init() => button.Clicked += OnClick;

    /// <summary>Shows the racer at the place where the player saw it the last time.</summary>
    public void SetUp(int entrant)
    {
        index = entrant;
        var bot = Race.GetBot(index);
        Entity.SetActive(bot.IsValid());
        if (!bot.IsValid())
            return;
        var data = DataBase.Current;
        var heroId = bot.IsPlayer() ? data.SelectedHero : data.Tables.FindBot(bot.GetRowId()).HeroId;
        hero.SetUp(data.Tables.FindItem(heroId).Icon);
        myPlayer.SetActive(bot.IsPlayer());
        online.SetActive(!bot.IsPlayer() && bot.IsOnline());
        txtCombat.Content = bot.GetCurrentRating().ToString(CultureInfo.InvariantCulture);
        rank.SetRank(bot.GetRank());
        slider.FillAmount = GetPlace(bot.GetPrevRating());
    }

    /// <summary>Moves the racer to its present place.</summary>
    public Task Ani(CancellationToken token)
    {
        var bot = Race.GetBot(index);
        if (!bot.IsValid() || bot.GetPrevRating() == bot.GetCurrentRating())
            return Task.CompletedTask;
        bot.SetPrevRating(bot.GetCurrentRating());
        return Tween.Value(() => slider.FillAmount, value => slider.FillAmount = value, GetPlace(bot.GetCurrentRating()), MoveSec).Done(token);
    }

    private static float GetPlace(int rating) => Math.Clamp(Race.GetProgress(rating), 0, 1);

    private void OnClick()
    {
        var bot = Race.GetBot(index);
        if (!bot.IsValid() || this.GetUIManager().FindPopup<UIPopupOtherPlayer>() is not { } profile)
            return;
        profile.Open();
        profile.SetUp(bot);
    }
}
