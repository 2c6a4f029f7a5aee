using Game.Sound;

namespace ContentBuilder.Checks;

/// <summary>Checks that the game can build everything that its code names. Keys put together from several parts are only checked when they are used.</summary>
internal sealed class CodeKeys(PlayedGame game, CodeWords code, Faults faults)
{
    public void Check()
    {
        var sounding = SoundCues.Load().Owners.ToHashSet(); // named only for their sounds
        foreach (var key in game.Runtime.Assets.KitPrefixes.SelectMany(code.StartingWith).Distinct())
        {
            if (char.IsLetterOrDigit(key[^1]) && !sounding.Contains(key) && game.Build(key).Fault is { } fault)
                faults.Add(CodeWords.FindPlace(key), fault);
        }
    }
}
