using Engine.Tweens;
using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Battle;

/// <summary>Introduces a boss before the fight, with its name and a few words.</summary>
[InRun]
public sealed class UIBossTitle : UIObject
{
    private const float MoveSec = 0.3f;
    private const float ReadSec = 0.35f;   // time to read the boss's name before the other words appear
    private const float Large = 1.7f;

    private readonly List<int> announced = [];
    private CanvasGroup group = null!;
    private Tween movement;

    public required Element plate;
    public required Text nameText;
    public required CanvasGroup description;
    public required Text descriptionText;

    protected override void Init()
    {
        group = Entity.GetOrAdd<CanvasGroup>();
        group.TakesTouches = false;
        this.GetUIManager().AddObject(this);
        Close();
    }

    protected override void Release()
    {
        movement.Kill();
        base.Release();
    }

    /// <summary>Introduces a boss. A second boss at the same time gets a place beside the first.</summary>
    public void Show(int monsterId)
    {
        if (!Entity.ActiveSelf)
            announced.Clear();
        announced.Add(monsterId);
        nameText.Content = string.Join(" & ", announced.Select(id => RowText.GetText(MonsterNewQueries.FindName(DataBase.Current.Tables, id))));
        descriptionText.SetLocalizedText(announced.Count > 1 ? "MonsterDesc_Several" : MonsterNewQueries.FindDescription(DataBase.Current.Tables, monsterId));
        movement.Kill();
        Open();
        (group.Opacity, description.Opacity) = (0, 0);
        nameText.Transform.LocalScale = new(Large);
        movement = Tween.Sequence()
            .Append(Fade(group, 1))
            .Join(Tween.Scale(nameText.Transform, 1, MoveSec).Ease(Ease.OutBack))
            .Interval(ReadSec)
            .Append(Fade(description, 1));
    }

    /// <summary>Fades the title out when the fight begins.</summary>
    public void Leave()
    {
        if (!Entity.ActiveSelf)
            return;
        movement.Kill();
        movement = Tween.Sequence().Append(Fade(group, 0)).Call(Close);
    }

    private static Tween Fade(CanvasGroup part, float to) => Tween.Value(() => part.Opacity, value => part.Opacity = value, to, MoveSec);
}
