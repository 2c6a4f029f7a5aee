using System.Numerics;
using Engine.Tweens;
using Game.Play;
using Game.Sound;
using Game.UI.Widgets;

namespace Game.UI.Items;

/// <summary>Shows the things that the player has got, one after the other. Each appears with a sound, if the view has one in the sound cues.</summary>
public abstract class DropParade : UIObject, IShowsNews
{
    private const float FirstSec = 0.1f;
    private const float GapSec = 0.2f;
    private const float PopSec = 0.2f;

    public required UIItem itemPrefab;
    public required Entity itemRoot;

    private ASound? sound;
    private Tween reveal;
    private Transform? enlarged;

    public bool IsBusy => Entity.ActiveInHierarchy;

    /// <summary>All things that the last call of <see cref="SetUp"/> has passed, each once.</summary>
    protected IReadOnlyList<Drop> Shown { get; private set; } = [];

    private Cells<UIItem> Cells => field ??= new(itemPrefab, OnCellMade);

    protected override void Init()
    {
        itemPrefab.Close();
        if (SoundCues.Load().Find(GetType().Name, "sound") != null)
        {
            sound = SoundKit.AddSound(Entity, GetType().Name, "sound");
            sound.enablePlaySound = false;
        }
        this.GetUIManager().AddObject(this);
        Close();
    }

    public void SetUp(IReadOnlyList<Drop> given)
    {
        reveal.Kill();
        var drops = Shown = given.AddUp();
        Open();
        Cells.Clear();
        Enlarge(drops);
        var steps = Tween.Sequence().Unscaled();   // runs in real time, as the fight may be paused behind this view
        for (var i = 0; i < drops.Count; i++)
        {
            var drop = drops[i];
            steps.Interval(i == 0 ? FirstSec : GapSec).Call(() => Reveal(drop));
        }
        reveal = steps;
    }

    /// <summary>The list in which this thing is shown.</summary>
    protected virtual Entity FindList(in Drop drop) => itemRoot;

    protected virtual void OnCellMade(UIItem cell) { }

    private void Enlarge(IReadOnlyList<Drop> drops)
    {
        enlarged?.LocalScale = Vector3.One;
        enlarged = drops.Select(drop => FindList(drop)).Distinct().Count() == 1 ? FindList(drops[0]).Transform : null;
        enlarged?.LookClosely(drops.Count);
    }

    private void Reveal(Drop drop)
    {
        var item = Cells.Add(FindList(drop));
        item.SetUp(drop.Id, drop.Amount);
        item.Transform.LocalScale = Vector3.Zero;
        Tween.Scale(item.Transform, 1, PopSec).Unscaled().Ease(Ease.OutBack);
        sound?.PlayUiSound(true);
    }
}
