/*
 * Gives the view tests two components to build from layouts, TestShop and the TestOffer that fills
 * its list, with counters that show which of their methods were called.
 */
using Engine.UI;

namespace Engine.Tests.UI;

public enum Mood
{
    Calm,
    Merry,
}

/// <summary>A view as games write them. Its fields get the elements with their names.</summary>
public sealed class TestShop : Component
{
    public required Button buy;
    public required Text price;
    public required TestOffer offerPrefab;
    public required Element list;
    public required Element thumb;
    /// <summary>
    /// Filled by index, as in tabs[1], whatever the order in the layout.
    /// </summary>
    public Toggle[] tabs = [];
    public ScrollView? scroll;
    public CanvasGroup? group;

    public int Closed { get; private set; }

    public void Close() => Closed++;
}

public sealed class TestOffer : Component
{
    public required Text label;
    public required Button button;
    public int id;
    public Mood mood;

    public int Created { get; private set; }

    protected internal override void OnCreated() => Created++;
}
