using Game.Fights.Characters;
using Game.UI.Common;

namespace Game.UI.Battle.Weapons;

/// <summary>The shots that are left in a weapon, and the progress of reloading.</summary>
public class UIMagazine : UIObject
{
    public required UIAmmo uiAmmo;
    public required UIAmmo uiReloadAmmo;
    public required Entity slash;
    public required UIWaiting reloadWaiting;

    private readonly Cooldown reload;

    public UIMagazine() => reload = new Cooldown(EndReload);

    protected override void Release()
    {
        reload.Stop();
        base.Release();
    }

    /// <param name="rounds">the shots that are left in the magazine</param>
    /// <param name="size">the size of the magazine; negative for a weapon that never reloads</param>
    public void SetAmmo(int rounds, int size)
    {
        uiAmmo.Open();
        slash.SetActive(true);
        uiReloadAmmo.Open();
        uiAmmo.SetUp(rounds);
        uiReloadAmmo.SetUp(size);
        if (size > 0 && IsReady())
            reloadWaiting.SetGauge((float)rounds / size);
    }

    /// <summary>Shows only how many are left, for weapons without a magazine, such as grenades.</summary>
    public void SetCount(int count)
    {
        uiAmmo.Open();
        slash.SetActive(false);
        uiReloadAmmo.Close();
        uiAmmo.SetUp(count);
        if (IsReady())
            reloadWaiting.SetGauge(0);
    }

    public void StartReload(float seconds) => reload.Start(seconds, onTick: ShowReload);

    public void StopReload()
    {
        reload.Stop();
        reloadWaiting.SetGauge(0);
    }

    public bool IsReady() => !reload.IsRunning;

    public UIWaiting GetReloadWaiting() => reloadWaiting;

    private void EndReload() => reloadWaiting.Finish();

    private void ShowReload(float elapsed, float duration) => reloadWaiting.SetGauge(elapsed / duration);
}
