namespace Engine.UI;

/// <summary>Finds the image to light up below the mouse: the face of the control that a click would reach.</summary>
internal static class Highlight
{
    private const float LeastPartOfControl = 0.5f;     // an image that covers less of its control is only a mark on it
    private const float LargestPartOfScreen = 0.25f;   // a larger control is no button but a whole view that goes on with a click

    public static Image? FindFace(Control control)
    {
        if (control.Entity.Get<Element>() is not { } element)
            return null;
        var (size, screen) = (Area(element), Runtime.Current.Screen.Width * Runtime.Current.Screen.Height);
        if (size > screen * LargestPartOfScreen)
            return null;
        // Some controls lie over the image that they belong to, instead of containing it.
        return Search(control.Entity, size) ?? (control.Entity.Parent is { } around ? Search(around, size) : null);
    }

    private static Image? Search(Entity entity, float size)
    {
        if (!entity.ActiveInHierarchy)
            return null;
        if (entity.Get<Element>() is { Graphic: Image { Color.A: > 0 } image } element && Area(element) is var area && area >= size * LeastPartOfControl && area <= size / LeastPartOfControl)
            return image;
        foreach (var child in entity.ChildList)
        {
            if (Search(child, size) is { } face)
                return face;
        }
        return null;
    }

    private static float Area(Element element) => element.ScreenBox.Width * element.ScreenBox.Height;
}
