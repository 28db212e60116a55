using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldState.Messages;

namespace Lumenwise.Game.Reading.Tales;

// The end of a tale: the crystal, the village and the journal hear of it.
public sealed partial class WizardsTaleManager
{
    internal void Tell(string activity, string state) => Chronicle.Tell(activity, Tale.crystalID, state);

    /// <summary>The tale was read. What is in the bag then is told to the list that ends it.</summary>
    internal void Complete(bool isRewarded)
    {
        SetGlossaryUsageMetrics();
        if (isRewarded && WizardsTaleVariation == 1)
            Tell(Activity, "RewardConsumed");
        CheckBroadCastMessage();
        isComplete = true;
        if (attempt is { testObjProps.Count: > 0 })
            Metrics.Instance.FindAverageOfTestObjectProperties(attempt.testObjProps.Count, skipAverage: false);
        WizardsTaleCompleted(true);
        if (isRewarded && WizardsTaleVariation == 1)
            Chronicle.Tell($"{Chronicle.Prefix}{Activity}", "Metrics", "Metrics");
        End(isRewarded ? Tale.inventoryItemIdentifier : -1);
    }

    /// <summary>The book is put away, and the story goes on.</summary>
    internal void End(int item)
    {
        var list = WizardsTaleVariation == 2 ? Screen.onActivityCompleteActionList : activityCompleteActionList;
        if (list.parameters.Count > 0)
            list.parameters.Set(0, item);
        list.Play();
    }

    private void WizardsTaleCompleted(bool state) => OnWizardsTaleCompleted?.Invoke(WizardsTaleDataIndex, WizardsTaleIndex, state);

    /// <summary>Once in a run.</summary>
    private void CheckBroadCastMessage()
    {
        if (!Tale.broadcastMessage || Tale.messageToBroadcast.Length == 0)
            return;

        Tale.broadcastMessage = false;
        GlobalBroadcaster.Send(Tale.messageToBroadcast);
    }

    private void SetGlossaryUsageMetrics()
    {
        var usage = Metrics.GlossaryUsage;
        usage.dateAndTimeCollected = $"{Util.ShortDate(Run.Clock.UtcNow)} {TimeSpan.FromMilliseconds(usage.totalTimeTaken):c}";
        Metrics.AddToGlossaryUsageList();
        if (usage.numberOfWordsLookedUp > 0)
            Chronicle.Tell(Activity, Tale.crystalID, "Completed", MetricsCategories.GlossaryUsage);
    }
}
