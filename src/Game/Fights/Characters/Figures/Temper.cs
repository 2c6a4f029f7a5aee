using System.Numerics;
using Engine.Drawing;
using Game.Fights.Effects;

namespace Game.Fights.Characters.Figures;

/// <summary>
/// Shows for the rest of the fight that a boss has lost its temper. What it wears over its parts is drawn in a file of its own,
/// with the same parts at the same places.
/// </summary>
internal sealed class Temper : Component
{
    private const string Folder = "boss/angry/";

    private readonly List<Entity> signs = [];
    private readonly List<Entity> fire = [];   // whatever burns and steams; the dead do neither

    /// <param name="look">holds the parts by their names</param>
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

    /// <summary>Light on the floor round it, and what rises from its head.</summary>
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
