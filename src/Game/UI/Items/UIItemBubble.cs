using System.Numerics;
using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Items;

/// <summary>A bubble beside an item with its name and a description. It closes when the player presses anything.</summary>
public sealed class UIItemBubble : UIObject
{
    private const float Margin = 12;

    public required Text nameText;
    public required Text descText;
    public required Element body;
    public required Entity tail;

    private bool isNew;   // the tap that has opened the bubble must not close it in the same frame
    private Vector3 above;   // the place of the bubble relative to the item, when the bubble is above it

    /// <summary>Adds the bubble to a scene, above all views that can show items.</summary>
    public static void AddTo(Scene scene) => scene.AddLater(static () =>
    {
        var sheet = new Entity("Bubbles");
        sheet.Add(new Canvas { Order = ViewOrder.Hint });
        Runtime.Current.Layouts.Build<UIItemBubble>().Entity.SetParent(sheet, keepWorldPlace: false);
        return sheet;
    });

    protected override void Init()
    {
        above = body.Transform.LocalPosition;
        this.GetUIManager().AddObject(this);
        Close();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        isNew = true;
    }

    protected override void Tick(float deltaTime)
    {
        if (Runtime.Current.Input.AnyWentDown && !isNew)
            Close();
        isNew = false;
    }

    public void SetUp(int itemId)
    {
        nameText.SetLocalizedText(this.GetTableStore().FindItem(itemId).Name);
        descText.SetLocalizedText($"ItemDesc_{itemId}");
    }

    /// <summary>Moves the bubble above an item, or below the item if there is no room above, and keeps it on the screen.</summary>
    public void PointAt(Vector3 place)
    {
        Transform.Position = place;
        var screen = Runtime.Current.Screen;
        var reach = (body.Width / 2) + Margin;
        var isAbove = place.Y + above.Y + (body.Height / 2) + Margin < screen.Height;
        var x = Math.Clamp(place.X, reach, screen.Width - reach) - place.X;
        body.Transform.LocalPosition = new Vector3(x, isAbove ? above.Y : -above.Y, 0);
        tail.SetActive(isAbove);
    }
}
