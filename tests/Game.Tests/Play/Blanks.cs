using Engine.UI;
using Game.Tests.Start;
using Game.UI.Widgets;

namespace Game.Tests.Play;

/// <summary>Finds texts and pictures that a view has left empty.</summary>
internal static class Blanks
{
    private static readonly HashSet<string> mayBeEmpty =
    [
        "UIItem/levelText", "UIItem/amountText", "UIRouletteEntity/amountText", "UIRouletteEntity/enforceText", "UIActionPoint/remainSec",
        "UIPopupMailbox/textStatus", "UIInventoryItem/txtAmount", "UITrainingWeapon/combatTxt", "UIRank/place", "UIWeaponSlot/enforceText", "UIMinimap/textWorld",
        "UIDungeonOnboarding/enforceText", "UIDungeonOnboarding/textWorld", "UIProbe/probeTime", "UIPotion/amountText",
    ];

    /// <summary>Describes an empty text or picture that the player can see now; null when there is none.</summary>
    public static string? Find(LaunchedGame game)
    {
        if (game.Views.IsLoading)
            return null;   // the loading view hides everything
        var scenes = game.Runtime.Scenes;
        var blank = scenes.FindAll<Text>().Find(text => text.Content.Length == 0 && text.Entity.Name != "text" && !mayBeEmpty.Contains(Describe(text)))   // texts without a name of their own are never empty
            ?? (Component?)scenes.FindAll<UIIcon>().Find(icon => icon.Entity.GetAllInChildren<Image>().TrueForAll(image => image.Sprite == null));
        return blank == null ? null : $"{Describe(blank)} is blank";
    }

    private static string Describe(Component part) => $"{part.Entity.GetInParents<UIObject>()?.GetType().Name}/{part.Entity.Name}";
}
