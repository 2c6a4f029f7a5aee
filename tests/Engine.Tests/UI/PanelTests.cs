using System.Numerics;
using Engine.Input;
using Engine.UI.Panels;

namespace Engine.Tests.UI;

public sealed class PanelTests : ViewFixture
{
    private Cheats panel = null!;

    [SetUp]
    public void Open()
    {
        Write("TestGround", """
            view TestGround
              fill ground - 0 0 1920 1080 @fill role=button press=Touch
            """);
        Open("TestGround");
        panel = Runtime.Scenes.Persistent.Add(new Entity("Cheats")).Add(new Cheats());
        Frame();
    }

    [Test]
    public void Controls_answer_in_the_frame_in_which_they_are_pressed()
    {
        Tap(new Vector2(30, 1080 - 30));   // the place of the first button, which is 20 high and drawn twice as large
        Tap(new Vector2(30, 1080 - 30));
        Assert.That(panel.Gold, Is.EqualTo(200));
        Assert.That(Runtime.Interface.IsOver(new Vector2(30, 1050)));

        Tap(new Vector2(300, 1080 - 30));
        Assert.That(panel.Chosen, Is.EqualTo(1), "the right half of the row belongs to the second choice");
        panel.Entity.SetActive(false);
        Frame();
        Tap(new Vector2(30, 1080 - 30));
        Assert.That(panel.Gold, Is.EqualTo(200));
    }

    [Test]
    public void Words_go_where_the_player_has_pressed()
    {
        Tap(new Vector2(30, 1080 - 80));
        Runtime.Input.Type("gem");
        Frame();
        Runtime.Input.Tap(Key.Backspace);
        Frame();
        Assert.That(panel.Code, Is.EqualTo("ge"));
        Runtime.Input.Tap(Key.Enter);
        Frame();
        Runtime.Input.Type("x");
        Frame();
        Assert.That(panel.Code, Is.EqualTo("ge"));

        panel.Entity.SetActive(false);
        Tap(new Vector2(30, 1080 - 80));
        Assert.That(Runtime.Interface.Panels.HasKeyboard, Is.False, "keys belong to the game again, wherever he presses while the panel goes");
    }

    [Test]
    public void The_wheel_moves_what_is_under_the_mouse()
    {
        Runtime.Input.MoveTo(new Vector2(30, 1080 - 200));
        Frame();
        Runtime.Input.TurnWheel(new Vector2(0, -1));
        Frame();
        Assert.That(panel.Position.Y, Is.EqualTo(60));
        Assert.That((Finds(0), Finds(4), Finds(19)), Is.EqualTo((false, true, false)), "nobody could press what is out of sight");
        Runtime.Input.TurnWheel(new Vector2(0, 5));
        Frame();
        Assert.That(panel.Position.Y, Is.Zero);

        bool Finds(int line) => Runtime.Interface.FindInPanels($"<color=green>Line</color> {line}") != null;
    }

    private sealed class Cheats : TesterPanel
    {
        private Vector2 position;

        public int Gold { get; private set; }

        public int Chosen { get; private set; }

        public string Code { get; private set; } = "";

        public Vector2 Position => position;

        protected internal override void Write(PanelWriter panel)
        {
            panel.Scale = 2;
            using (panel.Area(new Rect(0, 0, 200, 200)))
            {
                using (panel.Row(height: 30))
                {
                    if (panel.Button("Rich", width: 90))
                        Gold += 100;
                    if (panel.Button("Next"))
                        Chosen++;
                }
                Code = panel.TextField(Code);
                using (panel.Scroll(ref position, height: 120))
                {
                    for (var i = 0; i < 20; i++)
                        panel.Label($"<color=green>Line</color> {i}");
                }
            }
        }
    }
}
