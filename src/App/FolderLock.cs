using System.IO.Pipes;
using System.Runtime.InteropServices;

namespace Lumenwise.App;

/// <summary>The player's files are for one game at a time: of two, the forgotten one would wipe out what is played in the other.</summary>
internal sealed class FolderLock : IDisposable
{
    private const int AnyProgram = -1;
    private const int Pause = 100; // real milliseconds from one try to the next

    private readonly CancellationTokenSource end = new();
    private readonly string folder;
    private readonly string pipe;
    private readonly byte[] screen;
    private FileStream? file;

    /// <summary>The system itself lets go of it when the program ends, however that happens.</summary>
    /// <param name="screen">Where the window is. On Linux one person can have several sessions, and look at only one of them.</param>
    public FolderLock(string folder, string? screen = null)
    {
        (this.folder, pipe) = (folder, $"Lumenwise-{Number(Path.GetFullPath(folder)):x}");
        this.screen = BitConverter.GetBytes(Number(screen ?? Environment.GetEnvironmentVariable("DISPLAY") ?? Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") ?? ""));
        Take();
    }

    /// <summary>Real milliseconds that the other game has to answer.</summary>
    public int Patience { get; init; } = 20_000;

    /// <summary>Another game plays there.</summary>
    public bool IsTaken { get; private set; }

    /// <summary>
    /// Asks the game that plays there to show itself. False if it doesn't answer, or is on another screen. Perhaps it was none, but a virus scanner, or one that was still saving: as soon as that has
    /// let go, the folder is this game's.
    /// </summary>
    public bool TryCall()
    {
        if (OperatingSystem.IsWindows())
            AllowSetForegroundWindow(AnyProgram); // only who was just started by a person may let others come forward

        using var late = new CancellationTokenSource(Patience);
        var answer = Task.Run(() => Call(late.Token));
        while (!answer.Wait(Pause))
        {
            if (IsTaken)
                Take();
            if (!IsTaken)
                late.Cancel();
        }

        if (IsTaken && !answer.Result)
            Take(); // it has ended just now
        return IsTaken && answer.Result;
    }

    /// <summary>Answers those who call, one after the other, when the function is done.</summary>
    public async Task Answer(Func<Task> show)
    {
        try
        {
            while (true)
            {
                await using var call = new NamedPipeServerStream(
                    pipe, PipeDirection.Out, 1, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
                await call.WaitForConnectionAsync(end.Token);
                await show();
                try
                {
                    call.Write(screen);
                }
                catch (IOException)
                {
                    // It has waited long enough.
                }
            }
        }
        catch (Exception e) when (e is IOException or OperationCanceledException or UnauthorizedAccessException)
        {
            // The game ends, or nobody can call here: then a second one says what is the matter.
        }
    }

    private void Take()
    {
        try
        {
            Disk.MakeFolder(folder);
            var path = Path.Combine(folder, "in-use");
            HeldFiles.Free(path);
            file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            IsTaken = false;
            if (folder == Options.PlayersFolder)
                Disk.CloseFolder(folder);
        }
        catch (Exception e) when (HeldFiles.IsHeld(e))
        {
            IsTaken = true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Where nothing can be written, nothing can be wiped out.
        }
    }

    private async Task<bool> Call(CancellationToken late)
    {
        try
        {
            var answer = new byte[screen.Length];
            while (!await TryAsk(answer, late))
                await Task.Delay(Pause, late);
            return answer.SequenceEqual(screen);
        }
        catch (Exception e) when (e is OperationCanceledException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    // The line may be cut before there is an answer: if several call at once, as when a child taps many times, only one of them is heard.
    private async Task<bool> TryAsk(byte[] answer, CancellationToken late)
    {
        try
        {
            await using var call = new NamedPipeClientStream(".", pipe, PipeDirection.In, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            await call.ConnectAsync(late);
            return await call.ReadAtLeastAsync(answer, answer.Length, throwOnEndOfStream: false, late) == answer.Length;
        }
        catch (IOException)
        {
            return false;
        }
    }

    [DllImport("user32.dll")]
    private static extern bool AllowSetForegroundWindow(int process);

    // The same in each program. What .NET offers is either another each time, or brings a large library with it.
    private static ulong Number(string text) => text.Aggregate(14695981039346656037, static (number, letter) => (number ^ letter) * 1099511628211);

    public void Dispose()
    {
        file?.Dispose(); // first: who hears that the line has ended takes the folder at once
        end.Cancel();
    }
}
