using Engine.UI;
using Game.Play;
using Game.UI.Widgets;

namespace Game.UI.Summons;

/// <summary>
/// The level of a summon: each draw adds experience, and a higher level has better chances. After a summon the bar moves on
/// while the player watches.
/// </summary>
public sealed class UISummonLevel : UIObject
{
    private const float CatchUpSec = 1;

    public required Image slider;
    public required Text levelText;
    public required Text expText;
    public required Entity levelUpEffect;

    private int shownLevel;
    private int shownExp;

    protected override void Init() => levelUpEffect.SetActive(false);

    public void SetUp()
    {
        if (FindSummon() is not { } summon)
            return;
        shownExp = StoredExp(summon);
        shownLevel = 0;
        Show(summon, shownExp);
        HideLevelUpEffect();
    }

    public void HideLevelUpEffect() => levelUpEffect.SetActive(false);

    /// <summary>Moves the bar from the level that it shows to the one that the player has reached.</summary>
    public void PlayLevelUp(Action? onComplete) => OnLevelUp(onComplete).Forget();

    public async Task OnLevelUp(Action? onComplete)
    {
        if (FindSummon() is not { } summon)
            return;
        for (var time = 0f; time < 1;)
        {
            time = MathF.Min(1, time + (Runtime.Current.Clock.FrameTime / CatchUpSec));
            var before = shownLevel;
            Show(summon, shownExp + (int)((StoredExp(summon) - shownExp) * time));
            if (shownLevel > before)
                levelUpEffect.Restart();
            await Wait.NextFrame(GetCancellationToken());
        }
        shownExp = StoredExp(summon);
        onComplete?.Invoke();
    }

    private static int StoredExp(int summon) => DataBase.Current.GetLobby().GetSummon(summon).GetExp();

    private int? FindSummon() => (this.GetPlayMode()?.GetCurrentPage() as ISummonPage)?.SummonId;

    private void Show(int summon, int exp)
    {
        SummonLevelQueries.GetLevelByExp(DataBase.Current.Tables, summon, exp, out var level, out var expInLevel, out var expOfLevel);
        shownLevel = Math.Max(shownLevel, level);
        levelText.Content = NumberFormat.FormatLevel(shownLevel);
        var isTop = expOfLevel < 1;
        expText.Content = isTop ? RowText.GetText("Level_Last") : $"{expInLevel}/{expOfLevel}";
        slider.FillAmount = isTop ? 1 : (float)expInLevel / expOfLevel;
    }
}
