/*
 * Teaches a vocabulary the general script commands and the values that scripts can read. Commands
 * take their words from left to right, so the order of the Take calls is the syntax. Those that
 * last return a sequence of conditions to wait for; the others finish at once. What goes wrong is
 * thrown as a ScriptException, which "maybe" and "until" catch for their own purposes.
 */
namespace Lumenwise.Engine.Scripts;

/// <summary>Time, scenes, questions and settings.</summary>
internal static class CommonCommands
{
    // Real seconds until a script gives up, unless it says how long.
    private const double Patience = 30;

    public static void AddTo(Vocabulary vocabulary)
    {
        vocabulary.Add("seed", (player, words) => player.Run.Random = new Random((int)words.TakeNumber()));
        // 50 frames in a second give a FrameLength of 0.02.
        vocabulary.Add("fps", (player, words) => player.FrameLength = 1 / words.TakeNumber("frames in a second"));
        vocabulary.Add("scene", OpenScene);
        vocabulary.Add("wait", WaitGameTime);
        vocabulary.Add("real", WaitRealTime);
        vocabulary.Add("until", Until);
        vocabulary.Add("expect", Expect);
        vocabulary.Add("maybe", TryTo);
        vocabulary.Add("set", Set);
        vocabulary.Add("call", Call);
        vocabulary.Add("keep", Keep);
        vocabulary.Add("print", (player, words) => player.Print(Members.Show(Question.TakeSlot(player, words).Read())));
        vocabulary.Add("shot", Shoot);
        vocabulary.Add("restart", (player, _) => player.StartAnew());
        vocabulary.Add("device", (player, words) => player.StartAnew(words.TakeText("a name")));

        vocabulary.AddValue("scene", (run, _) => new Slot(() => run.Scenes.Current.Name));
        vocabulary.AddValue("time", (run, _) => new Slot(() => run.Clock.GameTime));
        vocabulary.AddValue("objects", (run, _) => new Slot(() => run.Root.Branch().Count));
        vocabulary.AddValue("remains", (run, _) => new Slot(() => Remains.Of(run)));
        // The text is taken once, but the log is searched anew at each read, so "until" can wait
        // for a line.
        vocabulary.AddValue("log", (run, words) =>
        {
            var text = words.TakeText();
            return new Slot(() => run.Log.Lines.Any(line => line.Contains(text)));
        });
    }

    /// <summary>Waits until the scene is there to see.</summary>
    private static IEnumerable<Func<bool>> OpenScene(ScriptPlayer player, Words words)
    {
        // Remembered before opening, since the wait ends when Current is no longer this scene.
        var before = player.Run.Scenes.Current;
        player.Run.Scenes.Open(words.TakeText("a scene"));
        yield return () => player.Run.Scenes.Current != before;
        yield return ScriptPlayer.NextFrame;
    }

    private static IEnumerable<Func<bool>> WaitGameTime(ScriptPlayer player, Words words)
    {
        var clock = player.Run.Clock;
        var seconds = words.TakeNumber("seconds");
        // "wait 2" at game time 10 and real time 50 ends at 12, less the tolerance, or gives up
        // after 82. The real limit is needed because game time may stand still.
        var (end, givesUp) = (clock.GameTime + seconds - Clock.Tolerance, clock.RealTime + seconds + Patience);
        yield return () => clock.GameTime >= end || clock.RealTime > givesUp;

        if (clock.GameTime < end)
            throw new ScriptException("the game's time stands still");
    }

    private static IEnumerable<Func<bool>> WaitRealTime(ScriptPlayer player, Words words)
    {
        var clock = player.Run.Clock;
        var end = clock.RealTime + words.TakeNumber("seconds") - Clock.Tolerance;
        yield return () => clock.RealTime >= end;
    }

    private static IEnumerable<Func<bool>> Until(ScriptPlayer player, Words words)
    {
        var question = Question.Take(player, words);
        var clock = player.Run.Clock;
        // Without "within" the limit is Patience.
        var end = clock.RealTime + (words.TryTake("within") ? words.TakeNumber("seconds") : Patience);
        string? missing = null;
        var isTrue = false;
        // Asks before looking at the clock, so the question gets a last chance even when the time
        // is over.
        yield return () => Ask() || clock.RealTime > end;

        if (!isTrue)
            throw new ScriptException(missing ?? question.Found);

        // What it names may only come in time.
        bool Ask()
        {
            try
            {
                (isTrue, missing) = (question.IsTrue, null);
            }
            catch (ScriptException e)
            {
                // Keeps the wait going and saves the message for the end. isTrue stays false, as
                // nothing is assigned when the question throws.
                missing = e.Message;
            }

            return isTrue;
        }
    }

    private static void Expect(ScriptPlayer player, Words words)
    {
        // Asked once and right now, unlike "until".
        var question = Question.Take(player, words);
        if (!question.IsTrue)
            throw new ScriptException(question.Found);
    }

    /// <summary>"maybe tap Letter[Angle=90]": if there is one that can be tapped.</summary>
    private static IEnumerable<Func<bool>> TryTo(ScriptPlayer player, Words words)
    {
        try
        {
            // Catches only what is thrown while Do itself runs, not what is thrown later as the
            // returned steps are walked.
            return player.Do(words);
        }
        catch (ScriptException)
        {
            // Passes over the words left by the failed command; the empty sequence then means that
            // there is nothing to wait for.
            words.Skip();
            return [];
        }
    }

    private static void Set(ScriptPlayer player, Words words)
    {
        var slot = Question.TakeSlot(player, words);
        if (!words.TryTake("="))
            throw new ScriptException("a \"=\" is missing");
        // Checked before the operand is taken, so a read-only slot fails first.
        if (slot.Write is null)
            throw new ScriptException("this can't be set");
        slot.Write(Question.TakeOperand(player, words)());
    }

    private static void Call(ScriptPlayer player, Words words)
    {
        var name = words.Take("a method");
        // "Door.Lock.Open" means the method Open of the component Lock on Door; more or fewer
        // parts are refused.
        if (Words.Split(name, '.') is not [var path, var type, var method])
            throw new ScriptException($"expected Object.Component.method, found {name}");

        // All remaining words become arguments.
        List<object> arguments = [];
        while (!words.AreOver)
            arguments.Add(words.TakeValue());
        // Compares the exact class name without its namespace, so a base class's name doesn't find
        // a derived component. Of several the first is taken.
        var target = Names.Find(player.Run, path).Components.FirstOrDefault(component => component.GetType().Name == type)
            ?? throw new ScriptException($"{path} has no {type}");
        if (!target.TryCall(method, [.. arguments]))
            throw new ScriptException("nothing answers to that");
    }

    private static void Keep(ScriptPlayer player, Words words)
    {
        var name = words.Take("a name");
        if (!words.TryTake("="))
            throw new ScriptException("a \"=\" is missing");
        // Stores what the operand yields now, not the operand itself.
        player.Kept[name] = Question.TakeOperand(player, words)();
    }

    private static IEnumerable<Func<bool>> Shoot(ScriptPlayer player, Words words)
    {
        player.Shoot(words.TakeText("a file"));
        yield return ScriptPlayer.NextFrame;
    }
}
