namespace Game.UI.Weapons;

/// <summary>
/// Shows a wheel on which a gun can reach a higher grade. There are several wheels: the higher the value that the player has reached, the better the one that
/// is shown.
/// </summary>
public sealed class UIPopupGradeUpWeapon : UIPopup
{
    private const float OneMoreSec = 3;

    public List<Condition> conditions = [];   // the wheels and their conditions, the best wheel first
    public required Entity oneMore;

    public event Action? OnComplete;

    protected override void Init()
    {
        base.Init();
        oneMore.SetActive(false);
    }

    /// <param name="weaponId">the gun</param>
    /// <param name="result">the field on which the wheel stops</param>
    /// <param name="condition">the value that the player has reached, which decides on the wheel</param>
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

    /// <summary>Called by the animation when the wheel has stopped.</summary>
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

    /// <summary>A wheel, and the lowest value that the player must have reached for it.</summary>
    public sealed class Condition : UIObject
    {
        public int greaterThenEqual;
        public required UIRouletteGradeUpWeapon roulette;
    }
}
