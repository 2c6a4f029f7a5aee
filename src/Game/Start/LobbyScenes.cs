using Game.Fights.Characters.Heroes;
using Game.Places.QuickRuns;
using Game.Play;
using Game.UI;
using Game.UI.Gear;
using Game.UI.Items;
using Game.UI.Lobby.Camp;
using Game.UI.Lobby.Tabs;
using Game.UI.Lobby.World;
using Game.UI.Relics;
using Game.UI.Store;
using Game.UI.Summons;
using Game.UI.Trials;
using Game.UI.Widgets;

namespace Game.Start;

/// <summary>The views of the lobby: its pages and the bar below them, and whatever is marked as <see cref="InLobbyAttribute"/>.</summary>
public static class LobbyScenes
{
    public static void Register() => Runtime.Current.Assets.AddScene(LobbyMode.ViewScene, Build);

    private static void Build(Scene scene)
    {
        UITutorialHand.Clear();
        scene.AddLater(static () => ARenderTexture.Build().Entity);
        scene.AddLater(QuickDungeonScene.Build);
        FrameworkScene.AddView<UIPageLobbyWorld>(scene);
        FrameworkScene.AddView<UIPageLobbyBaseCamp>(scene);
        FrameworkScene.AddView<UIPageLobbyEquipNew>(scene);
        FrameworkScene.AddView<UIPageSummonWeapon>(scene);
        FrameworkScene.AddView<UIPageLobbyStore>(scene);
        FrameworkScene.AddView<UIPageLobbyRelic>(scene);
        FrameworkScene.AddView<UIPageLobbyRoguelike>(scene);
        FrameworkScene.AddView<UILobbyTabGroup>(scene);
        UIItemBubble.AddTo(scene);
        FrameworkScene.AddViewsMarked<InLobbyAttribute>(scene);
    }
}
