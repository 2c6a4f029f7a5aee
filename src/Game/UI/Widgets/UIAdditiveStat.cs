using Engine.UI;

namespace Game.UI.Widgets;

/// <summary>A bonus in a list, with the star at which the player gets it.</summary>
public sealed class UIAdditiveStat : UIObject
{
    public required Text nowStat;
    public Entity? @lock;
    public List<Entity> increase = [];
    public UIItemStar? star;
    public Button? info;

    private Action<int>? onInfo;
    private int infoValue;

    protected override void Init()
    {
        if (info != null)
            info.Clicked += OnInfoClick;
    }

    /// <param name="stat">the finished text</param>
    /// <param name="isLock">whether the star has not been reached yet</param>
    /// <param name="isActiveIncreaseStat">marks a bonus that the next step improves</param>
    public void SetUp(string stat, bool isLock, bool isActiveIncreaseStat)
    {
        nowStat.Content = stat;
        @lock?.SetActive(isLock);
        foreach (var mark in increase)
            mark.SetActive(isActiveIncreaseStat);
        info?.Entity.SetActive(false);
    }

    public void SetStar(int count) => star?.SetStar(count);

    public void SetInfo(int value, Action<int> callback)
    {
        (infoValue, onInfo) = (value, callback);
        info?.Entity.SetActive(true);
    }

    public void OnInfoClick() => onInfo?.Invoke(infoValue);
}
