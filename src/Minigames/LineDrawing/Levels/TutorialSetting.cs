namespace om.driftwing.minigames.inkreachphysics.Levels;

/// <summary>The guides of a level, and the pen that goes along them.</summary>
public sealed class TutorialSetting : Component
{
    // In game seconds.
    private const double intervalTime = 0.6;
    private const double clipTime = 1.6;

    private const string ClipName = "tutorialclip";

    private static readonly PerVisit<int> run = new();

    public TutorialType tutorialType;
    public List<DashedGuide> allDashed = [];

    public required GameObject penPicture;

    /// <summary>The guide that the pen goes along.</summary>
    public static ref int currentAniIndex => ref run.Value;

    public void Show(bool areShown)
    {
        foreach (var dashed in allDashed)
            dashed.Object.Shown = areShown;
    }

    /// <summary>The pen goes along all guides, one after the other, and leaves.</summary>
    public void StartTutorial() => PlayTutorialByIndex(0, isContinuous: true);

    public void PlayTutorialByIndex(int index, bool isContinuous)
    {
        if (index < 0 || index >= allDashed.Count)
        {
            Run.Log.Write("animation index out of range,please check again!", LogType.Error);
            return;
        }

        var pen = penPicture;
        pen.Shown = true;
        var clip = pen.TweenPath(allDashed[index].Dashes.Select(static dash => new Vector3(dash.At, 0)), clipTime).Named($"{ClipName}{index}");
        if (isContinuous)
            clip.Then(() => Start(GoOn(++currentAniIndex)));
    }

    /// <summary>Whoever draws himself needs no pen.</summary>
    public void StopCurrentTutorial()
    {
        Stop(nameof(GoOn));
        penPicture.StopTweens();
        penPicture.Shown = false;
        currentAniIndex = 0;
    }

    protected override void OnFirstFrame()
    {
        currentAniIndex = 0;
        penPicture.Shown = false;
    }

    private IEnumerator<Wait> GoOn(int index)
    {
        if (index < allDashed.Count)
        {
            yield return Wait.Seconds(intervalTime);
            PlayTutorialByIndex(index, isContinuous: true);
            yield break;
        }

        StopCurrentTutorial();
    }
}
