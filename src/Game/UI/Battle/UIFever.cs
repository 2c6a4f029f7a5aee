using Engine.UI;
using Game.Fights;
using Game.UI.Rooms;

namespace Game.UI.Battle;

/// <summary>The button beside the hero that starts the fever, the hero's special attack.</summary>
public sealed class UIFever : UIBoneView
{
    public required Button feverButton;

    protected override void Init() => feverButton.Clicked += () => this.GetPlayer()?.Fever.TryStartFever();
}
