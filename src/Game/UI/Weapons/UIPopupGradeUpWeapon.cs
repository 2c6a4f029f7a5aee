namespace Game.UI.Weapons;

/// <summary>Frames the wheel of a gun's grade: a better one the more the player has earned.</summary>
public sealed class UIPopupGradeUpWeapon : UIPopup
{
    private const float OneMoreSec = 3;

    public List<Condition> conditions = [];   // the best first
    public required Entity oneMore;

    public event Action? OnComplete;

    protected override void Init()
    {
        base.Init();
        oneMore.SetActive(false);
    }

    /// <param name="weaponId">the gun</param>
    /// <param name="result">the field on which the wheel stops</param>
    /// <param name="condition">what the player has earned; it chooses the wheel</param>
    public void SetUp(int weaponId, int result, int condition)
    {
        foreach (var other in conditions)
            other.roulette.Close();
        if (conditions.Find(one => one.greaterThenEqual <= condition) is not { } found)
            return;
        found.roulette.Open();
        found.roulette.SetUp(weaponId, result);
    }

    public void OneMore() => ShowOneMore().Forget();

    /// <summary>The wheel stands.</summary>
    public void AniEventCompleted()
    {
        Close();
        OnComplete?.Invoke();
    }

    private async Task ShowOneMore()
    {
        oneMore.SetActive(true);
        await Wait.Seconds(OneMoreSec, GetCancellationToken());
        oneMore.SetActive(false);
    }

    /// <summary>A wheel, and from which value on it is turned.</summary>
    public sealed class Condition : UIObject
    {
        public int greaterThenEqual;
        public required UIRouletteGradeUpWeapon roulette;
    }
}
