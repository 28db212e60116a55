using System.IO.Pipes;
using System.Runtime.InteropServices;

namespace Lumenwise.App;

/// <summary>The player's files are for one game at a time: of two, the forgotten one would wipe out what is played in the other.</summary>
internal sealed class FolderLock : IDisposable
{
    // How the system says that another program has the file: Windows, Linux, macOS.
    private const int SharingViolation = unchecked((int)0x80070020), TryAgain = 11, WouldBlock = 35;

    private const int AnyProgram = -1;

    private readonly CancellationTokenSource end = new();
    private readonly FileStream? file;
    private readonly string pipe;

    /// <summary>The system itself lets go of it when the program ends, however that happens.</summary>
    public FolderLock(string folder)
    {
        pipe = $"Lumenwise-{Number(Path.GetFullPath(folder)):x}";
        try
        {
            Disk.MakeFolder(folder);
            file = new FileStream(Path.Combine(folder, "in-use"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            if (folder == Options.PlayersFolder)
                Disk.CloseFolder(folder);
        }
        catch (IOException e) when (e.HResult is SharingViolation or TryAgain or WouldBlock)
        {
            IsTaken = true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Where nothing can be written, nothing can be wiped out.
        }
    }

    /// <summary>Real milliseconds that the other game has to answer.</summary>
    public int Patience { get; init; } = 20_000;

    /// <summary>Another game plays there.</summary>
    public bool IsTaken { get; }

    /// <summary>Asks the game that plays there to show itself. False if it doesn't answer.</summary>
    public bool TryCall()
    {
        if (OperatingSystem.IsWindows())
            AllowSetForegroundWindow(AnyProgram); // only who was just started by a person may let others come forward

        try
        {
            using var call = new NamedPipeClientStream(".", pipe, PipeDirection.In, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            using var late = new CancellationTokenSource(Patience);
            call.ConnectAsync(late.Token).GetAwaiter().GetResult();
            return call.ReadAsync(new byte[1], late.Token).AsTask().GetAwaiter().GetResult() == 1;
        }
        catch (Exception e) when (e is IOException or OperationCanceledException or UnauthorizedAccessException)
        {
            return false;
        }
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
                    call.WriteByte(1);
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

    [DllImport("user32.dll")]
    private static extern bool AllowSetForegroundWindow(int process);

    // The same in each program. What .NET offers is either another each time, or brings a large library with it.
    private static ulong Number(string text) => text.Aggregate(14695981039346656037, static (number, letter) => (number ^ letter) * 1099511628211);

    public void Dispose()
    {
        end.Cancel();
        file?.Dispose();
    }
}
