using System.Globalization;
using Engine.UI;

namespace Game.UI.Gear.Stats;

/// <summary>A stat as a number, and how much is about to be added to it.</summary>
public sealed class UIStat : UIObject
{
    public required Text nowStat;
    public required Text increaseStat;
    public List<Entity> increase = [];   // everything that is hidden while the stat does not grow

    public void SetUp(int now, int added, bool isActiveIncreaseStat) =>
        SetUp(now.ToString(CultureInfo.InvariantCulture), added.ToString(CultureInfo.InvariantCulture), isActiveIncreaseStat);

    public void SetUp(string now, string added, bool isActiveIncreaseStat)
    {
        nowStat.Content = now;
        increaseStat.Content = "+" + added;
        foreach (var entity in increase)
            entity.SetActive(isActiveIncreaseStat);
    }
}
