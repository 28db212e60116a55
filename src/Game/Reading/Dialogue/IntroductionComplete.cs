/*
 * Does its work each time it is enabled, so being shown twice counts as two introductions.
 */
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Reading.Dialogue;

/// <summary>Shown when the introduction is over, or skipped.</summary>
public sealed class IntroductionComplete : Component
{
    public required ActionList onIntroductionSceneCompleteActionList;

    protected override void OnEnabled()
    {
        Run.Story.CompletedIntroductions = Run.Story.CompletedIntroductions + 1;
        Chronicle.Tell($"{Chronicle.Prefix}Introduction", "Intro Movie", $"{EventIntroduction.SkippedIntro}");
        Run.Preferences.Set("IntroCompletedValue", 1);
        // The count and the preference are written first, so whatever this list starts finds them
        // already set.
        onIntroductionSceneCompleteActionList.Play();
        Run.Log.Write("Intro completed ...");
    }
}
