namespace Lumenwise.Cloud;

/// <summary>
/// Does what may take long beside the game, so that no picture waits for it. Where nobody watches, time runs faster than any disk or thread:
/// there it is done at once, so that nothing comes late, however busy the machine is.
/// </summary>
public sealed class Helper(bool isBeside)
{
    public Task<T> Do<T>(Func<T> work)
    {
        if (isBeside)
            return Task.Run(work);

        var done = new Task<T>(work);
        done.RunSynchronously(TaskScheduler.Default);
        return done;
    }

    public Task Do(Action work) => Do(() =>
    {
        work();
        return true;
    });
}
