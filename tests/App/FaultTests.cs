/*
 * Breaks a running game on purpose and checks what the player is left with: a clear title screen,
 * a whole saved game, or the knowledge that the last save was lost. The tests build a Session
 * around a Run and let the trouble in through the content reader, a component, the drawing or the
 * disk. Frames are then played through the session and not through the run, because it is the
 * session's answer to an exception that is tested. Saves go to one temporary folder, so a second
 * session in the same test finds what the first one wrote.
 */
using Lumenwise.Adventure.Inventory;
using Lumenwise.Adventure.Lists;
using Lumenwise.Adventure.Saves;
using Lumenwise.App;

namespace Lumenwise.Tests.App;

public sealed class FaultTests : IDisposable
{
    private const int Bun = 92;

    /// <summary>
    /// xUnit makes a new instance for each test case, so every row of a theory starts with an empty
    /// folder and no older save.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Whatever stands in a row after the screen's name lands in told and is handed on to the list:
    /// "foundPiece" is played with 26, the others with nothing.
    /// </summary>
    [Theory]
    [InlineData("readTale", "WizardsTale")]
    [InlineData("openSounds", "PauseMenu")]
    [InlineData("showLoading", "MinigameLoading")]
    [InlineData("foundPiece", "FoundPiece", 26)]
    [InlineData("journey", "FadePicture")]
    public void After_a_fault_nothing_lies_over_the_title(string list, string screen, params object[] told)
    {
        using var session = new Session(Options.Read(["--data", folder, "--scene", "QEV_PlayerHome"]), data => new Run(new ContentFolder(TestRun.ContentFolder()).Read, TestRun.Components) { DataFolder = data });
        var run = session.Run;
        run.Advance(1);
        run.Do(() => run.Content.Template(list)!.Get<ActionList>()!.Play([.. told]));
        run.Advance(0.2);
        // The screen must really be open before the fault comes, else the last check would pass
        // without proving anything.
        Assert.True(run.Root.Find(screen)!.IsActive);

        run.Do(() => run.Scenes.Current.Add(new Faulty(new InvalidOperationException("A fault."))));
        for (var frame = 0; frame < 10; frame++)
            session.PlayFrame(0.02);
        Assert.Equal(("QEV_Existence", false), (run.Scenes.Current.Name, run.Root.Find(screen)!.IsActive));
        Assert.False(run.Newest<ActionRunner>()!.IsBlocked);
    }

    /// <summary>Where nothing works any more it isn't his game that is broken: all is there the next day. But what breaks only his room would break it again.</summary>
    [Theory]
    [InlineData("folder", true)]
    [InlineData("screen", true)]
    [InlineData("window", true)]
    [InlineData("room", false)]
    public void A_fault_that_ends_the_game_leaves_a_whole_one_behind(string broken, bool isKept)
    {
        // The reader below captures isGone itself and not its value, so setting it later makes
        // every further read return null in the session that is already running.
        var (isGone, fault) = (false, new InvalidOperationException("A fault."));
        var content = new ContentFolder(TestRun.ContentFolder());
        using var session = new Session(Options.Read(["--data", folder, "--scene", "QEV_PlayerHome"]), data => new Run(path => isGone ? null : content.Read(path), TestRun.Components) { DataFolder = data });
        var run = session.Run;
        run.Advance(1);
        // This save has no bun in it yet. The bun is added afterwards, so whether the file has it
        // at the end tells if ending the session has saved once more.
        run.Do(SaveSystem.SaveAutoSave);
        run.Advance(1);

        run.Do(() => RuntimeInventory.Instance.Add(Bun));
        isGone = broken == "folder"; // somebody has carried it elsewhere
        // Both "folder" and "room" get the faulty component; they differ in whether content can
        // still be read when the session looks for a way out. For "window" nothing breaks while
        // frames are played: the fault is only handed to End.
        if (broken == "screen")
            run.Drawing += () => throw fault;
        else if (broken != "window")
            run.Do(() => run.Scenes.Current.Add(new Faulty(fault)));
        var told = Record.Exception(() =>
        {
            for (var frame = 0; frame < 10; frame++)
                session.PlayFrame(0.02);
        });
        session.End(fault);

        // With the folder or the drawing broken the very same exception leaves PlayFrame, not the
        // second one that Faulty throws when it is disabled. With "room" the session gets over it,
        // and with "window" there was none, so null is expected for both.
        Assert.Equal(broken is "folder" or "screen" ? fault : null, told);
        Assert.Equal(isKept, SaveSystem.TryRead(Path.Combine(folder, "Lumenwise_0_0.savj"))!.Data.mainData.items.Exists(item => item.id == Bun));
    }

    /// <summary>The game's folder lies in a cloud, and there is no network in the train.</summary>
    [Theory]
    [InlineData("scenes/QEV_PlayerHome.json")]
    [InlineData("art/places/props/mirror.svg")]
    public void Where_a_part_of_the_game_can_t_be_read_the_title_tells_why_and_the_saved_game_waits(string part)
    {
        var content = new ContentFolder(TestRun.ContentFolder());
        string? away = null;
        // Reads away anew at each call, so one variable takes a file away and brings it back.
        // While it is null no path equals it and everything can be read.
        Session Start(string scene) => new(Options.Read(["--data", folder, "--scene", scene]), data => new Run(path => path == away ? throw new IOException("No network.") : content.Read(path), TestRun.Components) { DataFolder = data });
        // The first session must be closed before the second starts on the same folder: its
        // goodbye leaves the save with one bun that the last check looks for.
        using (var before = Start("QEV_PlayerHome"))
        {
            before.Run.Advance(1);
            before.Run.Do(() => RuntimeInventory.Instance.Add(Bun));
            before.SayGoodbye();
        }

        away = part;
        using var session = Start("QEV_Existence");
        var run = session.Run;
        Play();
        Assert.Equal(("QEV_Existence", true), (run.Scenes.Current.Name, run.Root.Find("GrownUpPanel")!.IsActive));
        Assert.Contains("can't be read just now", run.Get<Label>("GrownUpText").text);

        away = null;
        run.Call("GrownUpOk.Button.Click");
        Play();
        // Exactly one bun shows that the saved game was continued, neither begun anew nor
        // overwritten while the title was waiting.
        Assert.Equal(("QEV_PlayerHome", 1), (run.Scenes.Current.Name, run.Newest<RuntimeInventory>()!.Count(Bun)));

        // Plays from the title and then gives the session 200 frames of 0.02, four seconds, to
        // arrive or to come back with its message.
        void Play()
        {
            run.Advance(1);
            run.PlayFromTitle();
            for (var frame = 0; frame < 200; frame++)
                session.PlayFrame(0.02);
        }
    }

    /// <summary>A film has filled the disk meanwhile. Whoever has closed the window is to know.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_last_save_that_fails_is_known_when_all_is_over(bool isDiskFull)
    {
        using var session = new Session(Options.Read(["--data", folder, "--scene", "QEV_PlayerHome"]), data => new Run(new ContentFolder(TestRun.ContentFolder()).Read, TestRun.Components) { DataFolder = data });
        session.Run.Advance(1);
        // Writing to /dev/full fails as on a full disk. The link bears the name under which the
        // new save is written, so the failure comes from the real file code.
        if (isDiskFull)
            File.CreateSymbolicLink(Path.Combine(folder, "Lumenwise_0_0.new"), "/dev/full");
        session.SayGoodbye();
        // HasLost is asked after everything is closed, so Dispose is called by hand here; the
        // using calls it a second time at the end.
        session.Dispose();
        Assert.Equal(isDiskFull, session.HasLost);
    }

    /// <summary>
    /// Throws in each frame and once more when it is disabled, so leaving its scene is itself a
    /// step that fails.
    /// </summary>
    private sealed class Faulty(Exception fault) : Component
    {
        protected override void OnFrame() => throw fault;

        protected override void OnDisabled() => throw new InvalidOperationException("Nor can it end.");
    }
}
