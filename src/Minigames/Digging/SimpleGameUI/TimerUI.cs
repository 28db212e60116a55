namespace Corvane.SimpleGameUI;

/// <summary>Counts seconds up or down to a goal, while the game isn't busy with anything else.</summary>
public sealed class TimerUI : NumberUI
{
    /// <summary>What happens when it is there, once.</summary>
    public List<MethodCall> onTime = [];

    public int targetTime;
    public float time = 60;

    protected override void OnFrame()
    {
        if ((int)time == targetTime)
            return;

        if (SimpleGameUI.instance is null or { isBusy: false })
        {
            var step = (float)Run.Clock.FrameTime;
            time = time > targetTime ? MathF.Max(targetTime, time - step) : MathF.Min(targetTime, time + step);
            if ((int)time == targetTime)
                foreach (var call in onTime)
                    call.Make(Object);
        }

        Show((int)time);
    }
}
