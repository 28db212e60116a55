namespace Lumenwise.Game.Sync;

/// <summary>Shows how far the game has come in taking an account's progress to the cloud, or back.</summary>
public sealed class CloudSyncUI : Component
{
    private const int Dots = 4;

    /// <summary>Real seconds from one dot to the next.</summary>
    public double responseTextAnimationTime = 0.5;

    public string syncText = "Syncing game data into your cloud";
    public string loggingText = "Logging into your account";
    public required Label responseText;
    public required Label percentageText;
    public required Slider slider;
    public required Button tapToContinueButton;
    public ActionList? disableCloudSyncUIActionList;

    private static readonly PerRun<bool> canAnimateResponseText = new();

    /// <summary>Whoever is done with his work sets it false: the dots stand still.</summary>
    public static ref bool CanAnimateResponseText => ref canAnimateResponseText.Value;

    /// <summary>A piece of the work is done. When the bar is full the player can go on.</summary>
    public static void AddProgressBarValue(float value, string log)
    {
        var panel = CloudSyncUI.Instance;
        panel.slider.Value += value;
        panel.percentageText.text = $"{panel.slider.Value}%";
        panel.Run.Log.Write($"Progress value updated - {panel.slider.Value}");
        if (panel.slider.Value == panel.slider.max)
            (panel.tapToContinueButton.Object.Shown, panel.percentageText.Object.Shown) = (true, false); // nobody wonders what is missing
        panel.Run.Log.Write($"progress from - {log}");
    }

    public static void SetSyncText() => CloudSyncUI.Instance.SetResponseText(CloudSyncUI.Instance.syncText);
    public static void SetLoggingText() => CloudSyncUI.Instance.SetResponseText(CloudSyncUI.Instance.loggingText);

    [Callable]
    public void OnTapToContinueButtonClicked() => disableCloudSyncUIActionList?.Play();

    protected override void OnEnabled()
    {
        (slider.Value, percentageText.text, tapToContinueButton.Object.Shown, percentageText.Object.Shown) = (0, "0%", false, true);
        SetSyncText();
    }

    private void SetResponseText(string value)
    {
        CanAnimateResponseText = true;
        Start(Animate(value), anew: true);
    }

    private IEnumerator<Wait> Animate(string value)
    {
        while (CanAnimateResponseText)
        {
            responseText.text = value;
            for (var dot = 0; dot < Dots; dot++)
            {
                yield return Wait.RealSeconds(responseTextAnimationTime);
                responseText.text += " .";
            }
        }
    }
}
