using System.ComponentModel;
using System.Diagnostics;
using Lumenwise.Adventure.Lists;
using Lumenwise.Adventure.Saves;
using Lumenwise.Adventure.World;
using Lumenwise.App.Device;
using Lumenwise.Game.Interface;

namespace Lumenwise.App;

/// <summary>A person's run, from the start to the goodbye. Where a scene fails it goes on from the title.</summary>
internal sealed class Session : IDisposable
{
    /// <summary>The title: the game begins here, and comes back here when a scene fails.</summary>
    private const string FirstScene = "QEV_Existence";

    // A second fault so soon after the first means that there is no way back.
    private const double Respite = 5;

    private readonly Task<Run> opening;
    private Action? held; // saves what was played when a fault came; none once the player has gone on from the title
    private LogFile? log;
    private double lastFault = double.NegativeInfinity;

    /// <summary>The first scene is built on a worker: that takes as long as to open a window.</summary>
    public Session(Options options, Func<string, Run> start) => opening = Task.Run(() =>
    {
        log = new LogFile(options.Data);
        return Open(start(options.Data), log, options.Scene ?? FirstScene);
    });

    /// <summary>With its first scene. Whoever asks early waits for it.</summary>
    public Run Run => opening.GetAwaiter().GetResult();

    /// <summary>The last save has failed. It is known when the session has ended.</summary>
    public bool HasLost { get; private set; }

    public void PlayFrame(double seconds) => PlayFrame(Run, seconds);

    /// <summary>The window is closed. If the player hasn't said goodbye in the game, all is saved as if he had.</summary>
    public void SayGoodbye()
    {
        if (Run.IsOver)
            return;

        SaveSystem.SayGoodbye(Run);
        PlayFrame(0);
    }

    /// <summary>A fault has ended the program. If it wasn't the run's own, that is whole: all is saved as if the player had closed the window.</summary>
    public void End(Exception fault)
    {
        if (!Run.IsOver)
            Run.Log.Write(fault.ToString(), LogType.Exception);
        SayGoodbye();
        Dispose();
    }

    public void Dispose()
    {
        if (opening.ContinueWith(static opening => opening.IsCompletedSuccessfully, TaskScheduler.Default).Result)
        {
            var saves = Run.Newest<SaveSystem>();
            try
            {
                Run.Dispose();
            }
            catch (Exception e)
            {
                Run.Log.Write(e.ToString(), LogType.Exception); // nobody is left to see it
            }

            HasLost |= saves is { HasFailed: true };
        }

        log?.Dispose();
    }

    private Run Open(Run run, LogFile log, string scene)
    {
        log.Follow(run);
        run.Clock.Zone = TimeZoneInfo.Local;
        run.Random = new Random((int)TimeProvider.System.GetTimestamp()); // cards and riddles lie otherwise each time, and no two devices offer their first child the same name
        run.PageAsked += page => Show(run, page);
        run.Scenes.Leaving += () => held = null;
        run.Scenes.Open(scene);
        PlayFrame(run, 0);
        if (!Libraries.HasSound)
            run.Do(() => run.Newest<GrownUpNotice>()?.TellNotHeard());
        return run;
    }

    private void PlayFrame(Run run, double seconds)
    {
        run.Clock.UtcNow = TimeProvider.System.GetUtcNow().UtcDateTime;
        run.Clock.SwitchedOn = run.Clock.UtcNow - Slumber.Uptime;
        try
        {
            run.Frame(seconds);
        }
        catch (Exception e)
        {
            run.Log.Write(e.ToString(), LogType.Exception);
            var save = held;
            if (run.Clock.RealTime >= lastFault + Respite)
            {
                lastFault = run.Clock.RealTime;
                TryDo(run, () => save = run.Newest<SaveSystem>()?.Hold() ?? save);
                if (!run.IsOver && TryGoBack(run))
                {
                    held = save;
                    // Else "Play" would lead from the title to the title, and nobody would know why.
                    if (e is ContentException)
                        LastWords.Say(LastWords.Damaged(e), LastWords.Damaged(e));
                    else if (e is IOException or UnauthorizedAccessException)
                        TryDo(run, () => run.Newest<GrownUpNotice>()?.TellNotRead());
                    return;
                }
            }

            // Where even the title fails it isn't the child's game that is broken, but what it needs: its own folder, or the screen.
            if (save is not null)
                TryDo(run, save);
            if (run.IsOver)
                return;

            run.End();
            throw;
        }
    }

    private static bool TryGoBack(Run run)
    {
        run.Visit.End();
        ClearScreen(run);
        return TryDo(run, OpenTitle) || TryDo(run, OpenTitle); // what failed even at its end is gone now

        void OpenTitle() => run.Scenes.OpenNow(FirstScene);
    }

    // Not every device has a browser, or writes letters.
    private static void Show(Run run, Uri page)
    {
        try
        {
            Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true })?.Dispose();
        }
        catch (Win32Exception e)
        {
            run.Log.Write($"{page} could not be shown: {e.Message}", LogType.Warning);
        }
    }

    // A talk or a lock that was open would lie over the title, and so would the dark between two places: the list that was to end it is stopped, too.
    // What can't even be closed stays: it may be the very thing that has failed.
    private static void ClearScreen(Run run)
    {
        foreach (var panel in run.Root.FindAll<Panel>())
            if (panel.Object.IsActive) // it may have gone with another one
                TryDo(run, () => panel.Object.Shown = false);
        TryDo(run, () => run.Newest<ActionRunner>()?.StopAll());
        TryDo(run, () => run.Newest<MainCamera>()?.ClearFade());
    }

    private static bool TryDo(Run run, Action action)
    {
        try
        {
            run.Do(action);
            return true;
        }
        catch (Exception e)
        {
            run.Log.Write(e.ToString(), LogType.Exception);
            return false;
        }
    }
}
