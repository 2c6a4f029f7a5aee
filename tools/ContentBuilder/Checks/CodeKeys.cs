using Game.Sound;

namespace ContentBuilder.Checks;

/// <summary>The game can build whatever its code names. Keys that are put together from parts show only when they are used.</summary>
internal sealed class CodeKeys(PlayedGame game, CodeWords code, Faults faults)
{
    public void Check()
    {
        var sounding = SoundCues.Load().Owners.ToHashSet(); // these are named for their sounds alone
        foreach (var key in game.Runtime.Assets.KitPrefixes.SelectMany(code.StartingWith).Distinct())
        {
            if (char.IsLetterOrDigit(key[^1]) && !sounding.Contains(key) && game.Build(key).Fault is { } fault)
                faults.Add(CodeWords.FindPlace(key), fault);
        }
    }
}
