using Game.UI.Battle.Weapons;
using Game.UI.Common;

namespace Game.UI.Battle;

/// <summary>Introduces the controls of a run when the player first needs them.</summary>
[InRun]
public sealed class UIDungeonOnboarding : UIOnboarding
{
    private const float Scale = 2;

    private UIPageDungeon? Screen => this.GetUIManager().FindPage<UIPageDungeon>();

    public Task FixedWeapon() => Slot(Screen?.GetFixedWeaponSlot(), 101);

    public Task MovingWeapon() => Slot(Screen?.GetMovingWeaponSlot(), 103);

    public async Task Dash()
    {
        if (Screen is { } screen)
            await Reveal((screen.HasHandSetting() ? screen.rightHand : screen.leftHand).DashButton.ani, 104);
    }

    public async Task Minimap()
    {
        if (this.GetUIManager().FindObject<UITutorial>() is { } tutorial)
        {
            var reading = tutorial.Read(Lesson.Minimap);
            DataBase.Current.GetTutorial().Complete(Lesson.Minimap);
            await reading;
        }
        if (Screen is not { } screen)
            return;
        screen.Minimap.SetUp();
        screen.Minimap.Effect();
        await Reveal(screen.Minimap.move, 10);
        this.GetTracking()?.LogStep("tuto:minimap");
    }

    // Waits until the player has closed the pause menu, over which the darkness would stand still with the game.
    private async Task Reveal(Entity control, int n)
    {
        await Wait.Until(() => !this.GetUIManager().HasOpenPopup(), GetCancellationToken());
        await Focus(control, Scale, n);
    }

    private async Task Slot(UIWeaponSlot? slot, int n)
    {
        if (slot == null)
            return;
        slot.AnimateSelection = false;
        try
        {
            await Reveal(slot.ani.Entity, n);
        }
        finally
        {
            slot.AnimateSelection = true;
        }
    }
}
