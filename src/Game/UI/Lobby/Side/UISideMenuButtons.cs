using Engine.UI;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Side;

/// <summary>
/// The entries at the side of the world map. The first few are always visible; a button shows the others. All entries are checked again when a popup closes,
/// because something may have been unlocked or used up there.
/// </summary>
public sealed class UISideMenuButtons : UIObject
{
    private const int FirstColumn = 5;
    private const float CheckSec = 3;
    private const float Margin = 10;

    public required Entity buttons;
    public required Element column;   // the list of entries; while it is folded, it is only as wide as its first column
    public required Element open;     // the panel behind the unfolded list
    public required Button shade;
    public required Button more;
    public required Entity redDot;

    private readonly List<ISideMenuButton> entries = [];
    private float foldedWidth;
    private Pace check;
    private bool isOutdated;

    protected override void Init()
    {
        entries.AddRange(buttons.Children.Select(child => child.Get<ISideMenuButton>()).OfType<ISideMenuButton>());
        foldedWidth = column.Width;
        more.Clicked += () => Unfold(!open.Entity.ActiveSelf);
        shade.Clicked += () => Unfold(false);
        this.GetUIManager().PopupMoved += OnPopupMoved;
    }

    protected override void Release()
    {
        this.GetUIManager().PopupMoved -= OnPopupMoved;
        base.Release();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Unfold(false);
    }

    protected override void Tick(float deltaTime)
    {
        if (isOutdated)
            SetUp();
        if (check.IsDue(CheckSec))
            redDot.SetActive(!open.Entity.ActiveSelf && Shown.Skip(FirstColumn).Any(IsCalling));
    }

    /// <summary>Updates all entries and shows those that the player can use.</summary>
    public void SetUp()
    {
        isOutdated = false;
        foreach (var entry in entries)
            entry.SetUp();
        buttons.Get<LayoutGroup>()?.Rebuild();
        more.Entity.SetActive(Shown.Skip(FirstColumn).Any());
    }

    private void OnPopupMoved(bool opens) => isOutdated |= !opens;

    private int Columns => (Shown.Count() + FirstColumn - 1) / FirstColumn;

    private IEnumerable<Entity> Shown => buttons.Children.Where(entry => entry.ActiveSelf);

    private static bool IsCalling(Entity entry) =>
        entry.Get<ISideMenuButton>()?.IsCalling == true || entry.GetInChildren<UIRedDot>()?.root.ActiveSelf == true;

    private void Unfold(bool isOpen)
    {
        open.Entity.SetActive(isOpen);
        redDot.SetActive(false);
        check.Hurry();
        if (isOpen && buttons.Get<GridLayout>() is { } grid)
            open.GrowFromCorner(open.Size with { X = (Columns * (grid.CellSize.X + grid.Gap.X)) + Margin });
        column.GrowFromCorner(column.Size with { X = isOpen ? open.Width : foldedWidth });
        more.Transform.LocalAngle = isOpen ? 180 : 0;
    }
}
