using System.Collections.Concurrent;

namespace Lumenwise.Tests.Cloud;

/// <summary>Plays frames on one thread, as the game does: what follows an awaited call goes on in the next one.</summary>
internal sealed class Frames : SynchronizationContext
{
    private readonly ConcurrentQueue<Action> waiting = [];

    public override void Post(SendOrPostCallback resume, object? state) => waiting.Enqueue(() => resume(state));

    /// <summary>Gives the number of frames that it took.</summary>
    public static int Play(Func<Task> work, Action? eachFrame = null)
    {
        var before = Current;
        var frames = new Frames();
        SetSynchronizationContext(frames);
        try
        {
            var task = work();
            var count = 0;
            for (; !task.IsCompleted; count++)
            {
                for (var left = frames.waiting.Count; left > 0 && frames.waiting.TryDequeue(out var next); left--)
                    next();
                eachFrame?.Invoke();
            }

            task.GetAwaiter().GetResult();
            return count;
        }
        finally
        {
            SetSynchronizationContext(before);
        }
    }
}
