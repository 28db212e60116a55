using System.Runtime.InteropServices;
using Lumenwise.App.Device;
using Lumenwise.App.Painting;

namespace Lumenwise.App;

/// <summary>Lets a person play.</summary>
internal static class PlayCommand
{
    public static int Play(Options options, Func<string, Run> start)
    {
        using var folder = new FolderLock(options.Data);
        if (folder.IsTaken && !folder.TryCall() && folder.IsTaken) // whoever had it may have let go meanwhile
            Sdl.Tell("Lumenwise", "The game is open already. Please look for its window.");
        if (folder.IsTaken)
            return 0;

        using var session = new Session(options, start);
        Task.Run(Press.Practise);
        Libraries.Demand();
        using var window = new Window(session.PlayFrame, options.IsUpright) { Closed = session.SayGoodbye };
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
        using var logout = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Close);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
        window.Run();
        return 0;

        // The first time the game can still save. Whoever asks again gets his way.
        void Close(PosixSignalContext signal) => signal.Cancel = window.TryClose();
    }
}
