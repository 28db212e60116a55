using Lumenwise.App.Device;
using Lumenwise.App.Painting;

namespace Lumenwise.App;

/// <summary>Lets a person play.</summary>
internal static class PlayCommand
{
    private const string NotSaved = "The game could not be saved: the disk is full, or its folder is locked. What was played since the last save is lost.";

    private static readonly TimeSpan longestGoodbye = TimeSpan.FromMinutes(1); // after a fault: files that others hold take their time

    public static int Play(Options options, Func<string, Run> start)
    {
        using var folder = new FolderLock(options.Data);
        if (folder.IsTaken && !folder.TryCall() && folder.IsTaken) // whoever had it may have let go meanwhile
            Sdl.Tell("Lumenwise", "The game is open already. Please look for its window.\n\nIf there is none, it is open in another session,\nor on another computer that has the same folder for it.\nPlease close it there.");
        if (folder.IsTaken)
        {
            Console.WriteLine($"The game is open already, with {options.Data}: its window comes to the front.");
            return 0;
        }

        var session = new Session(options, start);
        Task.Run(Press.Practise);
        Libraries.Demand();
        using (var window = new Window(session.PlayFrame, options.IsUpright) { Closed = session.SayGoodbye }) // last of all: where the sound server hangs, its end takes half a minute
        using (new EndSignals(window.TryClose))
        using (folder)
        using (session)
            Play(window, session, folder);
        if (session.HasLost)
            LastWords.Say(NotSaved, NotSaved);
        return 0;
    }

    private static void Play(Window window, Session session, FolderLock folder)
    {
        window.Opening = Task.Run(() =>
        {
            window.Show(session.Run);
            session.PlayFrame(0); // the pictures are begun
        });
        window.Opening.ContinueWith(_ => folder.Answer(window.ComeForward), TaskScheduler.Default);
        ScreenLoss.Prepare(() =>
        {
            window.IsLost = true;
            session.SayGoodbye();
            session.Dispose();
        });
        try
        {
            window.Run();
        }
        catch (Exception fault) when (window.IsPlayed)
        {
            // Whatever else fails now, or never comes to its end, this is the fault that is told of. So nothing is tidied up afterwards.
            window.IsLost = true;
            Task.WaitAny([Task.Run(() => session.End(fault))], longestGoodbye);
            folder.Dispose();
            LastWords.Say($"The game can't go on, and has to close. Please start it again.{(session.HasLost ? $"\n\n{NotSaved}" : "")}", $"{fault}");
            Environment.Exit(1);
        }
    }
}
