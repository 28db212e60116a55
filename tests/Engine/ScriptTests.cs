/*
 * Checks the language of scripts that play the game as a person would. Play() gives a script to a
 * ScriptPlayer, together with a way to start a run that knows the scene Kitchen, and collects what
 * is printed. In that scene Mug counts taps, follows drags and notes input events, so a script can
 * ask for the effect by object, component and member. A mistake ends the script with a
 * ScriptException that names file, line and reason.
 */
using Lumenwise.Engine.Scripts;

namespace Lumenwise.Tests;

public sealed class ScriptTests
{
    /// <summary>
    /// One world unit is 100 points and the view's middle is 640 360, so Far, at x 20, falls on
    /// 2640. Behind and Sliver lie deeper than Red Cup and are covered by it.
    /// </summary>
    private const string Kitchen = """
        {
          "name": "Kitchen",
          "children": [
            { "name": "Camera", "Camera": {} },
            { "name": "Red Cup", "at": [1, 0], "BoxCollider": {}, "Mug": { "colour": "Red", "spoons": 1 } },
            { "name": "Shelf", "at": [-2, 1], "children": [
              { "name": "Cup", "hidden": true, "BoxCollider": {}, "Mug": { "spoons": 5 } },
              { "name": "Cup", "BoxCollider": {}, "Mug": { "colour": "Green", "spoons": 2 } },
              { "name": "Cup", "at": [1, 0], "BoxCollider": {}, "Mug": { "colour": "Blue", "spoons": 3 } }
            ] },
            { "name": "Far", "at": [20, 0], "BoxCollider": {}, "Mug": {} },
            { "name": "Behind", "at": [1, 0, 5], "BoxCollider": {}, "Mug": {} },
            { "name": "Sliver", "at": [1.2, 0, 5], "BoxCollider": {}, "Mug": {} },
            { "name": "Crumb", "at": [0, -2], "BoxCollider": { "size": [0.1, 0.05] }, "Mug": {} }
          ]
        }
        """;

    [Fact]
    public void A_script_acts_as_a_player_and_asks_what_became_of_it()
    {
        List<string> printed = [];
        // Of several objects with one name the visible come first: Cup is Green, Cup[2] Blue and
        // Cup[3] the hidden one, though the scene lists it first. Blue is tapped once by number
        // and once by its values, hence 2 taps. Fill adds 4 to 7, then 1 four times in the nested
        // loops, which gives the printed 15.
        Play("""
            scene Kitchen               # comments are welcome
            keep n = objects
            tap "Red Cup"
            tap Shelf/Cup
            tap "Shelf/Cup[2]"
            tap Cup[colour=Blue,spoons=3]
            maybe tap Cup[colour=Blue,spoons=2]
            maybe tap Far
            tap Crumb
            expect "Red Cup".Mug.taps == 1
            expect Cup.Mug.taps == 1
            expect Cup[2].Mug.taps == 2
            expect Cup[3].active == false
            expect Crumb.Mug.taps == 1
            expect Cup.x == -2

            drag "Red Cup" to 3 1.5 in 0.5
            expect "Red Cup.x" > 2.9
            press at 940 210 / move at 640 360 / release

            set "Red Cup".Mug.spoons = 7
            call "Red Cup".Mug.Fill 4 milk
            expect "Red Cup".Mug.spoons == 11
            expect log "11 spoons of milk"
            until "Red Cup".Mug.warmth > 0.5 within 2
            repeat 2
              repeat 2
                call "Red Cup".Mug.Fill
              end
            end
            print "Red Cup".Mug.spoons
            expect Mug.Served != 3
            expect objects == n

            clock 2026-12-20T06:35:21Z
            clock +2m
            expect "Red Cup".Mug.minute == 37
            set pref "Ann coins" = 3
            expect pref "Ann coins" == 3
            restart
            expect scene == ""
            """.Replace(" / ", "\n"), printed);

        Assert.Equal(["15"], printed);
    }

    [Theory]
    [InlineData("expect \"Red Cup\".Mug.spoons == 2", "it is 1")]
    [InlineData("expect Cup.Mug.size == 2", "Mug has no size")]
    [InlineData("expect log nothing", "it is false")]
    [InlineData("until Cup[2].x == 4 within 0.5", "it is -1")]
    [InlineData("until Hatch.active within 0.5", "there is no object Hatch")]
    [InlineData("tap Shelf/Cup[3]", "Shelf/Cup[3] is hidden")]
    [InlineData("tap Far", "Far is out of view, at 2640 360")]
    [InlineData("tap Behind", "Behind is covered by Red Cup")]
    [InlineData("tap Sliver", "Sliver is covered by Red Cup")]
    [InlineData("call Cup.Mug.Smash", "nothing answers to that")]
    [InlineData("set Cup.Mug.spoons = much", "much is no Int32")]
    [InlineData("wait soon", "expected seconds, found soon")]
    [InlineData("wait 1 2", "2 is too much")]
    [InlineData("jump", "there is no command jump")]
    [InlineData("repeat 3", "its end is missing")]
    [InlineData("shot tea.png", "there is no picture without a window: play this script with --window")]
    public void What_fails_is_named_with_file_and_line(string line, string mistake)
    {
        // The empty line counts, so the tested one is the third. A missing end shows only when the
        // script is over, yet the line of its repeat is named.
        var failure = Assert.Throws<ScriptException>(() => Play($"scene Kitchen\n\n{line}\nprint time"));

        Assert.Equal($"tea.txt:3: {line}: {mistake}", failure.Message);
    }

    /// <summary>
    /// Without "at", a place is in world units: 0 0 is the point 640 360. The move of 0.03 s starts
    /// at 640, is at 696 one frame of 1/60 s later, as 0.0167 / 0.03 of 100 points is 56, and ends
    /// at 740 in the next.
    /// </summary>
    [Theory]
    [InlineData("touch 1 press at 100 50\ntouch 1 move at 110 50\ntouch 1 release", "1 moves 100 50, 1 presses 100 50, 1 moves 110 50, 1 lifts 110 50")]
    [InlineData("press 0 0\nmove at 740 360 in 0.03\nrelease", "0 moves 640 360, 0 presses 640 360, 0 moves 640 360, 0 moves 696 360, 0 moves 740 360, 0 lifts 740 360")]
    [InlineData("key down Left\nkey up Left\ntype \"é #\"", "Left down, Left up, é,  , #")]
    [InlineData("focus off\nfocus on", "focus False, focus True")]
    [InlineData("tilt 90 0", "pull 1 0")]
    public void The_game_is_told_what_hands_do(string script, string told)
    {
        List<string> printed = [];

        // The wait lets frames pass, so that Mug has noted the last events before they are
        // printed.
        Play($"scene Kitchen\n{script}\nwait 0.1\nprint \"Red Cup\".Mug.told", printed);

        Assert.Equal([$"[{told}]"], printed);
    }

    /// <summary>A window lets no time pass until it shows something, and shows nothing until a frame was played.</summary>
    [Fact]
    public void A_script_that_sets_the_frame_rate_first_still_gets_its_first_picture()
    {
        using var player = new ScriptPlayer("tea.txt", "fps 50\nscene Kitchen\nwait 0.1", new Vocabulary(), _ => TestRun.Start(("scenes/Kitchen", Kitchen)));
        // Frame(0) lets no time pass, yet the scene has to load; GameTime 0 shows that the wait
        // hasn't begun to run down.
        for (var i = 0; i < 3; i++)
            player.Frame(0);

        Assert.Equal(("Kitchen", 0), (player.Run.Scenes.Current.Name, player.Run.Clock.GameTime));
    }

    private static void Play(string script, List<string>? printed = null)
    {
        using var player = new ScriptPlayer("tea.txt", script, new Vocabulary(), _ => TestRun.Start(("scenes/Kitchen", Kitchen)));
        // Listens before PlayAll(), or the printed lines would be missed.
        player.Printed += text => printed?.Add(text);
        player.PlayAll();
    }

    public sealed class Mug : Component
    {
        private static readonly PerRun<int> servedValue = new();

        /// <summary>
        /// The scene fills such fields, and scripts read and set them by name.
        /// </summary>
        public string colour = "";
        public int spoons;
        public int taps;
        public double warmth;
        public List<string> told = [];

        public static ref int Served => ref servedValue.Value;

        public int Minute => Run.Clock.UtcNow.Minute;

        /// <summary>
        /// A script may leave the arguments out: Fill alone adds one spoon of sugar.
        /// </summary>
        [Callable]
        public void Fill(int count = 1, string what = "sugar")
        {
            spoons += count;
            Run.Log.Write($"{spoons} spoons of {what}");
        }

        protected override void OnPress(Touch touch) => taps++;

        protected override void OnDrag(Touch touch) => Object.WorldPosition = new Vector3(Run.Stage.MainCamera!.ToWorld(touch.At), 0);

        protected override void OnFrame()
        {
            warmth = Run.Clock.GameTime;
            told.AddRange(Run.Input.Events.Select(Tell));
        }

        /// <summary>
        /// Invariant keeps the numbers the same under any language setting. Adding 0f turns a
        /// negative zero, which would print as -0, into 0.
        /// </summary>
        private static string Tell(InputEvent happened) => FormattableString.Invariant(happened switch
        {
            PressEvent press => $"{press.Finger} presses {press.At.X:0} {press.At.Y:0}",
            MoveEvent move => $"{move.Finger} moves {move.At.X:0} {move.At.Y:0}",
            ReleaseEvent release => $"{release.Finger} lifts {release.At.X:0} {release.At.Y:0}",
            KeyEvent key => $"{key.Key} {(key.IsDown ? "down" : "up")}",
            TypeEvent typed => $"{typed.Letter}",
            FocusEvent focus => $"focus {focus.HasFocus}",
            MotionEvent motion => $"pull {motion.Pull.X:0} {motion.Pull.Y + 0f:0}",
            _ => $"{happened}",
        });
    }
}
