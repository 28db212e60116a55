namespace Lumenwise.Game.Media;

/// <summary>Tells how much of its object's <see cref="Cover"/> is rubbed away, from 0 to 1, in each frame in which a finger is down.</summary>
public sealed class EraseProgress : Component
{
    private bool isCompleted;

    public event Action<float>? OnProgress;

    /// <summary>Nothing is left of it. Told once for each new cover.</summary>
    public event Action<float>? OnCompleted;

    public float GetProgress() => Object.Get<Cover>()!.Rubbed;

    internal void Reset() => isCompleted = false;

    protected override void OnLateFrame()
    {
        if (isCompleted || Object.Get<ScratchCard>() is not { IsScratching: true })
            return;

        var progress = GetProgress();
        isCompleted = progress == 1;
        OnProgress?.Invoke(progress);
        if (isCompleted)
            OnCompleted?.Invoke(progress);
    }
}
