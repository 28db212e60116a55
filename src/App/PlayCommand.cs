using System.Diagnostics;

namespace Lumenwise.App;

/// <summary>Lets a person play.</summary>
internal static class PlayCommand
{
    /// <summary>The title: the game begins here, and comes back here when a scene fails.</summary>
    private const string FirstScene = "QEV_Existence";

    // A second fault so soon after the first means that there is no way back.
    private const double Respite = 5;

    public static int Play(Options options, Func<string, Run> start)
    {
        using var log = new LogFile(options.Data);
        using var run = start(options.Data);
        log.Follow(run);
        run.Clock.Zone = TimeZoneInfo.Local;
        run.PageAsked += page => Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true })?.Dispose();
        run.Scenes.Open(options.Scene ?? FirstScene);
        var lastFault = double.NegativeInfinity;
        using var window = new Window(run, PlayFrame) { IsOver = () => run.HasQuit };
        window.Opening = Task.Run(() =>
        {
            PlayFrame(0); // the scene is built
            PlayFrame(0); // and its pictures are begun
        });
        window.Run();
        return 0;

        void PlayFrame(double seconds)
        {
            run.Clock.UtcNow = TimeProvider.System.GetUtcNow().UtcDateTime;
            try
            {
                run.Frame(seconds);
            }
            catch (Exception e)
            {
                run.Log.Write(e.ToString(), LogType.Exception);
                if (run.Clock.RealTime < lastFault + Respite)
                    throw;

                lastFault = run.Clock.RealTime;
                run.Visit.End();
                run.Scenes.Open(FirstScene);
            }
        }
    }
}
