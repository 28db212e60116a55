namespace Lumenwise.Game.WorldActivities.Locks.Riddles;

/// <summary>A lamp with a note of its own.</summary>
public sealed class SpinnerButton : Component
{
    private const float LitScale = 1.5f;
    private const double ShowTime = 0.25;
    private const double AnswerTime = 0.1;

    /// <summary>Lies over it while it shines.</summary>
    public required Image light;

    /// <summary>The child has to press it next.</summary>
    public bool isNextCorrectAns;

    private Clip? note;

    /// <summary>Told when a finger has pressed it.</summary>
    public Action<SpinnerButton>? Pressed { get; set; }

    private Button Button => Object.Get<Button>()!;

    public void EnableButton() => Button.isInteractive = true;

    public void DisableButton() => Button.isInteractive = false;

    public void Dress(ChaserButtonData data)
    {
        Button.art = Button.off = Run.Piece("light-button", data.color);
        light.art = Run.Piece("light-button", data.color, "-lit");
        note = data.audioClip;
        Object.Position = new Vector3(data.position, 0);
    }

    /// <summary>Swells and sings so many times.</summary>
    public IEnumerator<Wait> Show(int count)
    {
        Object.Index = int.MaxValue; // before its neighbours
        for (var i = 0; i < count; i++)
            yield return Shine(ShowTime);
    }

    /// <summary>Dark, quiet, and not to be pressed.</summary>
    public void Rest()
    {
        Object.StopTweens();
        (Object.Scale, light.Object.Shown, isNextCorrectAns) = (Vector3.One, false, false);
        DisableButton();
    }

    protected override void OnEnabled()
    {
        DisableButton();
        Button.Clicked = () =>
        {
            Object.Index = int.MaxValue;
            Shine(AnswerTime);
            Pressed?.Invoke(this);
        };
    }

    private Tween Shine(double seconds)
    {
        Object.StopTweens();
        (Object.Scale, light.Object.Shown) = (Vector3.One, true);
        Run.Sound.Play(note);
        return Object.TweenScale(new Vector3(LitScale, LitScale, 1), seconds).Yoyo(2).Then(() => light.Object.Shown = false);
    }
}
