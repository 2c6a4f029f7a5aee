using Engine.UI;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Battle;

/// <summary>The health of a boss, at the upper edge of the screen.</summary>
public sealed class UIBossHpBar : UIObject
{
    public required Bar gaugeDamage;
    public required Bar gaugeHp;
    public required Text textName;

    private float hp = 1;
    private float maxHp = 1;

    protected override void Init()
    {
        this.GetUIManager().AddObject(this);
        Close();
    }

    protected override void Tick(float deltaTime) => Gauge.Show(gaugeHp, gaugeDamage, hp, maxHp, deltaTime);

    public UIBossHpBar SetName(int monsterId)
    {
        textName.SetLocalizedText(MonsterNewQueries.FindName(DataBase.Current.Tables, monsterId));
        return this;
    }

    public UIBossHpBar SetHp(float value)
    {
        hp = value;
        return this;
    }

    public UIBossHpBar SetMaxHp(float value)
    {
        maxHp = value;
        return this;
    }
}
