namespace Game.Tests.Data;

/// <summary>Three equal runes make a better one. Those in slots are not used unless the slot then gets the better one.</summary>
public sealed class RuneCombiningTests
{
    private const int First = 10103;   // rune I of strength; runes II and III have the next ids

    [TestCase("2 0 0", "", ExpectedResult = "2 0 0 |")]
    [TestCase("4 0 0", "", ExpectedResult = "1 1 0 |")]
    [TestCase("9 0 0", "", ExpectedResult = "0 0 1 |", Description = "in one go up the chain")]
    [TestCase("3 0 0", "0", ExpectedResult = "0 1 0 | 1", Description = "the slot gets the better one")]
    [TestCase("3 0 0", "0 0", ExpectedResult = "3 0 0 | 0 0", Description = "one slot would stay empty")]
    [TestCase("4 3 0", "0 0 1 1", ExpectedResult = "1 4 0 | 1 1 1 1", Description = "no slot is left with a rune that is gone")]
    [TestCase("5 3 0", "0", ExpectedResult = "2 1 1 | 2", Description = "a slot asks for no more than the one that it holds")]
    [TestCase("2 3 0", "0 1", ExpectedResult = "2 0 1 | 0 2", Description = "whose rune was used up chooses first")]
    [TestCase("3 3 3", "1 1 1", ExpectedResult = "0 1 4 | 2 2 2", Description = "what the slots have exchanged is combined as well")]
    [TestCase("0 0 1", "", ExpectedResult = "0 0 1 |")]
    public string Combines(string owned, string worn)
    {
        using var folder = new TemporaryFolder();
        using var player = new SavedPlayer(folder.Path);
        player.Login();
        foreach (var (i, amount) in owned.Split(' ').Index())
            player.Items.AddItem(First + i, int.Parse(amount));
        var equipment = player.DataBase.GetLobby().GetEquipment();
        var slots = worn.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        for (var i = 0; i < slots.Length; i++)
            equipment.SetRune((EquipCategory)(i + 1), First + int.Parse(slots[i]));

        var wasPossible = RuneCombining.IsPossible(player.DataBase);
        var gained = new RuneCombining(player.DataBase).CombineAll();
        Assert.That(gained.Count > 0, Is.EqualTo(wasPossible), "the red dot tells the truth");

        var left = Enumerable.Range(First, 3).Select(player.Items.GetAmount);
        var inSlots = Enumerable.Range(1, slots.Length).Select(slot => $" {equipment.GetRune((EquipCategory)slot) - First}");
        return $"{string.Join(' ', left)} |{string.Concat(inSlots)}";
    }
}
