using System.Numerics;
using Engine.Input;

namespace Engine.UI;

/// <summary>Lets the shoulder buttons of a game pad go from tab to tab. Where a view has two rows of tabs, the triggers go through the upper one.</summary>
internal sealed class TabKeys(Touches touches, InputDevices input)
{
    private const float Beside = 16;   // how far the signs stand beside the row, so that they cover no words
    private const int Pointer = -3;   // the id of the pointer that presses the tabs

    private static readonly (PadButton Back, PadButton On)[] buttons =
        [(PadButton.LeftShoulder, PadButton.RightShoulder), (PadButton.LeftTrigger, PadButton.RightTrigger)];

    private readonly List<Element>[] rows = [[], []];   // the tabs of each row, from left to right
    private readonly List<(Vector2 Place, PadButton Button)> signs = [];

    /// <summary>The buttons that lead somewhere now, and where their signs belong.</summary>
    public List<(Vector2 Place, PadButton Button)> FindSigns()
    {
        signs.Clear();
        for (var i = 0; i < rows.Length; i++)
        {
            if (rows[i].Count < 2 || !rows[i][0].Exists() || !rows[i][^1].Exists())
                continue;
            var (first, last) = (rows[i][0].ScreenBox, rows[i][^1].ScreenBox);
            signs.Add((new Vector2(first.X - Beside, first.Center.Y), buttons[i].Back));
            signs.Add((new Vector2(last.Right + Beside, last.Center.Y), buttons[i].On));
        }
        return signs;
    }

    public bool IsAsked(List<Enum> taken)
    {
        foreach (var (back, on) in buttons)
        {
            if (WentDown(back, taken) || WentDown(on, taken))
                return true;
        }
        return false;
    }

    /// <summary>Takes over the tabs that can be reached now.</summary>
    public void Follow(List<Element> controls)
    {
        rows[0].Clear();
        rows[1].Clear();
        foreach (var element in controls)
        {
            if (element.Entity.Get<Control>() is not { IsTab: true })
                continue;
            var below = rows[0].Count == 0 ? 0 : rows[0][0].ScreenBox.Center.Y - element.ScreenBox.Center.Y;
            if (below > element.ScreenBox.Height)
            {
                (rows[0], rows[1]) = (rows[1], rows[0]);
                rows[0].Clear();
            }
            rows[below < -element.ScreenBox.Height ? 1 : 0].Add(element);
        }
        foreach (var row in rows)
            row.Sort(static (one, other) => one.ScreenBox.X.CompareTo(other.ScreenBox.X));
    }

    /// <summary>Presses the tab beside the chosen one, if the player asks for it, and returns it.</summary>
    public Element? Run(List<Enum> taken)
    {
        for (var i = 0; i < rows.Length; i++)
        {
            var step = WentDown(buttons[i].Back, taken) ? -1 : WentDown(buttons[i].On, taken) ? 1 : 0;
            var next = rows[i].FindIndex(static tab => tab.Entity.Get<Control>()!.IsChosen) + step;
            if (step == 0 || next < 0 || next >= rows[i].Count || !touches.PressKey(Pointer, rows[i][next].Entity))
                continue;
            touches.ReleaseKey(Pointer);
            return rows[i][next];
        }
        return null;
    }

    private bool WentDown(PadButton button, List<Enum> taken) => input.Pad.WentDown(button) && !taken.Contains(button);
}
