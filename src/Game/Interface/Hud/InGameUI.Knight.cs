using Lumenwise.Game.WorldActivities.PowerAndHeat;
using Lumenwise.Game.WorldState;

namespace Lumenwise.Game.Interface.Hud;

// When the knight can't keep his eyes open, he is taken to bed.
public sealed partial class InGameUI
{
    /// <summary>What a sleep gives.</summary>
    private const int EnergyOfSleep = 30;

    private static readonly PerRun<bool> isKnightSleepy = new();

    /// <summary>With this much energy or less he is sleepy.</summary>
    public int minimumEnergyValue = 10;

    public required Panel sleepyScreenPanel;

    public required Button sleepyScreenHomeButton;

    /// <summary>Where his bed is.</summary>
    [SceneName] public required string bedroom;

    /// <summary>Goes there. Parameter: the place.</summary>
    public required ActionList wayToBed;

    /// <summary>Shows him in it.</summary>
    public required ActionList sleepActionList;

    /// <summary>Shown while the view was changed with two fingers. It puts that back.</summary>
    public required Button cameraResetButton;

    public static ref bool IsKnightSleepy => ref isKnightSleepy.Value;

    [Callable]
    public void CheckPlayerIsSleepy()
    {
        if (Run.Story.Energy > minimumEnergyValue)
            return;

        Start(FallAsleep(), anew: true);
    }

    [Callable]
    public void ResetZoom() => Run.Newest<DefaultCamera>()?.ResetToDefault();

    // Time stands still while he sleeps: a loading screen over him would never go away. And nobody is called to bed in the middle of the story, or of a small game.
    private IEnumerator<Wait> FallAsleep()
    {
        yield return Wait.Until(() => !ActionRunner.Instance.IsBlocked && Run.Newest<SceneSettings>() is not null && !IsCovered(sleepyScreenPanel.Object.Get<Canvas>()!));
        if (Run.Story.Energy > minimumEnergyValue)
            yield break; // he has eaten meanwhile

        IsKnightSleepy = true;
        sleepyScreenPanel.Open();
    }

    private bool IsCovered(Canvas canvas) => Run.Pointing.Find(Run.Screen.Size / 2)?.Canvas is { isOnScreen: true } top && top.order > canvas.order;

    private void GoToBed()
    {
        sleepyScreenPanel.Close();
        if (Run.Scenes.Current.Name == bedroom)
            Sleep();
        else
            wayToBed.Play([bedroom, ""]);
    }

    private void Sleep()
    {
        if (!IsKnightSleepy || Run.Scenes.Current.Name != bedroom)
            return;

        IsKnightSleepy = false;
        Run.Newest<EnergyDisplay>()?.EnergyGain(EnergyOfSleep);
        sleepActionList.Play();
    }
}
