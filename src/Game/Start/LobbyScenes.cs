using Game.Fights.Characters.Heroes;
using Game.Places.QuickRuns;
using Game.Play;
using Game.UI;
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.Start;

/// <summary>
/// The views of the lobby, which are marked as <see cref="InLobbyAttribute"/>, and the parts of the world that they show.
/// </summary>
public static class LobbyScenes
{
    public static void Register() => Runtime.Current.Assets.AddScene(LobbyMode.ViewScene, Build);

    private static void Build(Scene scene)
    {
        UITutorialHand.Clear();
        scene.AddLater(static () => ARenderTexture.Build().Entity);
        scene.AddLater(QuickDungeonScene.Build);
        UIItemBubble.AddTo(scene);
        FrameworkScene.AddViewsMarked<InLobbyAttribute>(scene);
    }
}
