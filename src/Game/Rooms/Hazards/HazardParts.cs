using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.Tweens;
using Game.Rooms.Parts;
using Zantor.Tweens;

namespace Game.Rooms.Hazards;

internal static class HazardParts
{
    private const float FallSec = 0.5f;
    private const float FallHeight = 9;

    private static readonly AnimatorController falling = new AnimatorController().State("Fall", new Clip(FallSec)
        .Move("", Channel.Y, Curves.Line(FallHeight, 0, Ease.InQuad))
        .Event(nameof(ANuclear.Fire)));

    public static void MakeNuclear(RoomPart part)
    {
        var aim = new Entity("Aim", part.Entity);
        aim.Add(new SpriteRenderer { Layer = SortingLayer.OnGround }).SetSprite("fx/warning-round");
        aim.Add(new TweenningColor { start = Color.Clear, duration = 0.3f });
        var bomb = new Entity("Bomb", part.Entity);
        bomb.Add(new SpriteRenderer { Layer = SortingLayer.Effect }).SetSprite("dungeon/room-bomb");
        bomb.Add(new Animator { Controller = falling });
        var countdown = new Entity("Countdown", part.Entity);
        countdown.Transform.LocalPosition = new Vector3(0, 0.8f, 0);
        part.Entity.Add(new ANuclear { aim = aim, bomb = bomb, countdown = countdown.Add(new TextRenderer { Size = 0.5f }) });
    }
}
