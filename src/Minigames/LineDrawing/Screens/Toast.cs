namespace om.driftwing.minigames.inkreachphysics.Screens;

/// <summary>Says how many stars a locked chapter wants: for a moment, or until somebody taps something else.</summary>
public sealed class Toast : Component
{
    // In game seconds. The tap that has called it doesn't send it away.
    private const double LeastTime = 0.1;
    private const double StayTime = 3.5;

    public required Label infoText;
    public required TextToSpeechButton ear;

    /// <summary>For each chapter from the second on.</summary>
    public required List<string> lines;

    public void Show(int chapter)
    {
        infoText.text = lines[chapter - 2];
        Object.Shown = false; // or it wouldn't come anew
        Object.Shown = true;
        ear.ReadUnasked();
        Start(Leave());
    }

    private IEnumerator<Wait> Leave()
    {
        yield return Wait.Seconds(LeastTime);
        var end = Run.Clock.GameTime + StayTime - LeastTime;
        yield return Wait.Until(() => Run.Clock.GameTime >= end || Run.Input.IsPressed && Run.Pointing.Find(Run.Input.Pointer) != ear.Object);
        Object.Shown = false;
    }
}
