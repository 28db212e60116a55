namespace Corvane.SimpleGameUI;

/// <summary>Counts seconds up or down to a goal, while the game isn't busy with anything else.</summary>
public sealed class TimerUI : Component
{
    public int format;

    /// <summary>What happens when it is there, once.</summary>
    public List<MethodCall> onTime = [];

    public string prefix = "";
    public string suffix = "";
    public int targetTime;
    public Label? text;
    public float time = 60;

    private readonly ReadOut readOut = new();

    protected override void OnCreated() => text ??= Object.Get<Label>();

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

        readOut.Show(text, (int)time, format, prefix, suffix);
    }
}
