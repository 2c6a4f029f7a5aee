using System.Numerics;
using Engine.Drawing;
using Game.Fights.Effects;

namespace Game.Fights.Characters.Figures;

/// <summary>
/// Makes a boss look angry for the rest of the fight. The angry look has a drawing of its own, with the same parts in the same places as the usual one.
/// </summary>
internal sealed class Temper : Component
{
    private const string Folder = "boss/angry/";

    private readonly List<Entity> signs = [];
    private readonly List<Entity> fire = [];   // fire and steam round the angry boss, which go out when it dies

    /// <param name="look">the parent of the figure's parts</param>
    /// <param name="name">the drawing of the boss, or of a part of it</param>
    public void Wear(Entity look, string name)
    {
        foreach (var part in Runtime.Current.Sprites.PartsOf(Folder + name))
        {
            if (look.FindChild(part.Name) is not { } under)
                continue;
            var sign = Keep(new Entity("Temper", under), signs);
            sign.Add(new SpriteRenderer { Sprite = Runtime.Current.Sprites.Find($"{Folder}{name}#{part.Name}"), Order = under.Get<SpriteRenderer>()!.Order + 1 });
        }
    }

    /// <summary>Adds a glow on the floor and steam above the head of an angry boss.</summary>
    public void Steam(Entity root, string name, float height, float width)
    {
        var top = Keep(new Entity("Fumes", root), fire);
        top.Transform.LocalPosition = new Vector3(0, height, 0);
        BossEffects.AddFumes(top, name, width);
        var glow = Keep(new Entity("Glow", root), fire);
        glow.Transform.SetLocalPlace(new Vector3(0, 0.4f * height, 0), 0, new Vector3(0.6f * width));
        glow.Add(new SpriteRenderer { Layer = SortingLayer.Glow, Blend = Blend.Added, Color = Color.Parse("#ff7a2e90") }).SetSprite("fx/light");
    }

    public void Show(bool isLost)
    {
        foreach (var sign in signs)
            sign.SetActive(isLost);
        foreach (var flame in fire)
            flame.SetActive(isLost);
    }

    public void PutOut()
    {
        foreach (var flame in fire)
            flame.SetActive(false);
    }

    private static Entity Keep(Entity sign, List<Entity> list)
    {
        sign.SetActive(false);
        list.Add(sign);
        return sign;
    }
}
