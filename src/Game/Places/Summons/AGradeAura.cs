using Engine.Drawing;

namespace Game.Places.Summons;

public sealed class AGradeAura : SceneObject
{
    private const float TurnPerSec = 60;

    public required SpriteRenderer light;
    public required SpriteRenderer rays;

    protected override void Tick(float deltaTime) => rays.Transform.LocalAngle += TurnPerSec * deltaTime;

    /// <summary>Shows the light of a grade. Common items have none.</summary>
    public void SetUp(ItemGrade grade)
    {
        Entity.SetActive(grade >= ItemGrade.A);
        rays.Entity.SetActive(grade >= ItemGrade.S);
        light.Color = rays.Color = Materials.Current.FindGrade(grade)?.color ?? Color.White;
    }
}
