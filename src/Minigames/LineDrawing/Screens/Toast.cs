using Lumenwise.Game.Media;

namespace om.driftwing.minigames.inkreachphysics.Screens;

/// <summary>Says for a moment how many stars a locked chapter wants.</summary>
public sealed class Toast : Component
{
    // In game seconds.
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
        yield return Wait.Seconds(StayTime);
        Object.Shown = false;
    }
}
