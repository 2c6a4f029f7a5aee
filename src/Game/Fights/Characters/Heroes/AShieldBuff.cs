/*
 * Follows the owner's shield and turns it into stat bonuses and a visible effect. SetUp decides
 * from ShieldChance whether the hero has the gift at all; if not, the state stays Lock and Tick
 * does nothing. Otherwise Tick moves the state between Disable and Active, and the bonus getters
 * give 0 unless it is Active. Stop returns everything to Lock and gives the effect back.
 */
using Game.Fights.Effects;

namespace Game.Fights.Characters.Heroes;

/// <summary>Gives a hero bonuses while its shield holds. Only some heroes have this gift.</summary>
public sealed class AShieldBuff : SceneObject
{
    private State state;
    private APlayer? owner;
    private AEffect? effect;
    private bool visible = true;

    public enum State
    {
        /// <summary>This hero gets no bonuses from his shield.</summary>
        Lock = 0,
        Disable = 1,
        Active = 2,
    }

    public void SetUp(APlayer player)
    {
        owner = player;
        state = player.Stats.GetStat(StatsSecondaryType.ShieldChance, 0) > 0 ? State.Disable : State.Lock;
        // A repeated SetUp keeps the effect it already has instead of taking a second one.
        if (state != State.Lock && effect == null)
        {
            effect = this.Take<AEffect>("Effect/Fx_Shield");
            effect?.Entity.SetParent(Entity, keepWorldPlace: false);
            effect?.Transform.ResetLocal();
        }
        Refresh();
    }

    /// <summary>Called when the hero goes back to its pool: ends the bonuses.</summary>
    public void Stop()
    {
        (state, owner, visible) = (State.Lock, null, true);
        effect.Restore();
        effect = null;
    }

    protected override void Tick(float deltaTime)
    {
        if (state == State.Lock)
            return;
        state = owner?.HasShield() == true ? State.Active : State.Disable;
        Refresh();
    }

    protected override void Release()
    {
        Stop();
        base.Release();
    }

    public State GetState() => state;

    public bool IsVisible() => visible;

    public void SetVisible(bool value)
    {
        visible = value;
        Refresh();
    }

    public float GetCriticalChanceBonus() => Bonus(StatsSecondaryType.ShieldCriticalChance);

    public float GetCriticalDamageBonus() => Bonus(StatsSecondaryType.ShieldCriticalDamage);

    public float GetMoveSpeedBonus() => Bonus(StatsSecondaryType.ShieldMoveSpeed);

    /// <summary>
    /// The owner cannot be null here: only Tick sets Active, for an owner with a shield, and Stop
    /// clears both together.
    /// </summary>
    private float Bonus(StatsSecondaryType type) => state == State.Active ? owner!.Stats.GetStat(type, 0) : 0;

    /// <summary>
    /// Asks for the shield again because state is only as fresh as the last Tick, while SetVisible
    /// can come in between.
    /// </summary>
    private void Refresh() => effect?.Entity.SetActive(visible && state == State.Active && owner?.HasShield() == true);
}
