using Engine.Tweens;
using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Battle;

/// <summary>Shows the name of the dungeon and the stage when a stage begins.</summary>
[InRun]
public sealed class UIStageToast : UIObject
{
    private const float MoveSec = 0.35f;
    private const float StaySec = 2;

    public required Text dungeonText;
    public required Text stageText;
    public required Entity hard;

    private CanvasGroup group = null!;
    private Tween movement;

    protected override void Init()
    {
        group = Entity.GetOrAdd<CanvasGroup>();
        group.TakesTouches = false;
        ViewOrder.Raise(this, ViewOrder.Backdrop);   // below the weapon wheel, which may be open already
        this.GetUIManager().AddObject(this);
        Close();
    }

    protected override void Release()
    {
        movement.Kill();
        base.Release();
    }

    public void Show()
    {
        var stage = DataBase.Current.GetDungeon().GetStage();
        var dungeon = DataBase.Current.Tables.FindDungeon(stage.GetDungeon());
        dungeonText.Content = RowText.GetDungeonName(dungeon.Id);
        stageText.Content = RowText.GetText(
            "Stage_Text", $"{DungeonQueries.GetStageNumber(dungeon, stage.GetStage())}", $"{DungeonQueries.GetStageNumber(dungeon, dungeon.EndStage)}");
        hard.SetActive(stage.IsHard());
        Close();
        Open();
        movement.Kill();
        group.Opacity = 0;
        movement = Tween.Sequence()
            .Append(Fade(1))
            .Interval(StaySec)
            .Append(Fade(0))
            .Call(Close);
    }

    private Tween Fade(float to) => Tween.Value(() => group.Opacity, value => group.Opacity = value, to, MoveSec);
}
