/*
 * Switches off the other toggles when one goes on. A toggle gets its group from FindFor, which
 * creates it on first use, then joins by Add and calls TurnOthersOff from its Set.
 */
namespace Engine.UI;

/// <summary>A group of toggles of which one is on, such as tabs. It is a component of the view that contains them.</summary>
public sealed class ToggleGroup : Component
{
    private readonly List<Toggle> toggles = [];

    public string Name { get; set; } = "";

    public Toggle? Current => toggles.Find(toggle => toggle.IsOn);

    internal static ToggleGroup? FindFor(Toggle toggle, string name)
    {
        var own = toggle.Entity.GetInParents<ViewRoot>();
        // Prefers the view around the toggle's own one, so that toggles in sibling widgets share a
        // group.
        var holder = own?.Entity.Parent?.GetInParents<ViewRoot>() ?? own;
        if (holder == null)
            return null;
        foreach (var component in holder.Entity.Components)
        {
            if (component is ToggleGroup group && group.Name == name)
                return group;
        }
        return holder.Entity.Add(new ToggleGroup { Name = name });
    }

    internal void Add(Toggle toggle)
    {
        if (toggles.Contains(toggle))
            return;
        // Checked before the toggle is listed, so Current is another one, and that one stays on.
        if (toggle.IsOn && Current != null)
            toggle.Set(false, isSilent: true);
        toggles.Add(toggle);
    }

    internal void Remove(Toggle toggle) => toggles.Remove(toggle);

    internal void TurnOthersOff(Toggle turnedOn, bool isSilent)
    {
        // Counts down, so that a Changed handler may remove the toggle just switched off without
        // another being skipped.
        for (var i = toggles.Count - 1; i >= 0; i--)
        {
            if (toggles[i] != turnedOn && toggles[i].IsOn)
                toggles[i].Set(false, isSilent);
        }
    }
}
