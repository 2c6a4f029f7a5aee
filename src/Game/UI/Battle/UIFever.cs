using Engine.UI;
using Game.Fights;
using Game.UI.Rooms;

namespace Game.UI.Battle;

/// <summary>Starts the hero's fever, from a button that hangs on him.</summary>
public sealed class UIFever : UIBoneView
{
    public required Button feverButton;

    protected override void Init() => feverButton.Clicked += () => this.GetPlayer()?.Fever.TryStartFever();
}
