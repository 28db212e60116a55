namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>A hand that shows how the ball jumps. It is there until the child has done it.</summary>
public sealed class TutorialPanel : Component
{
    /// <summary>For those who can read.</summary>
    public Label? textGUIDE;

    /// <summary>What is heard at a tap that is to come, and at a finger that is to stay down.</summary>
    public List<string> lines = [];

    /// <summary>Plays "tap", or "hold" where the finger stays down.</summary>
    public required Animator hand;

    public void SetGuide(string guide, bool isHeld = false)
    {
        textGUIDE?.text = guide;
        Object.Shown = true;
        hand.Play(isHeld ? "hold" : "tap");
        TextToSpeechManager.Instance.ReadAloud(lines[isHeld ? 1 : 0]);
    }
}
