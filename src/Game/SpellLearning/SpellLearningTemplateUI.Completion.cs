using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldState.Messages;

namespace Lumenwise.Game.SpellLearning;

// The end of a lesson: the village hears of it, and the story goes on.
public sealed partial class SpellLearningTemplateUI
{
    /// <summary>Of the game's time, as the journal notes it.</summary>
    internal int WholeSeconds => (int)Metrics.Instance.Now;

    // A word learned once more must not take the story back.
    private bool BringsGoal => Spell.announceGoal == 1 && Spell.goalIndexToAnnounce > Run.Story.CurrentGoal;

    /// <summary>Ends the lesson. The list that follows is told: 0 and 1 whether and which goal comes, 2 how many words there are, 3 and 4 whether and which goal goes, 5 how long the save waits.</summary>
    public void CompleteActivityAfterReaffirmation()
    {
        var spell = Spell;
        sealOfApprovalPanel.Shown = false;
        Chronicle.Tell($"{Chronicle.Prefix}{Activity}", "Metrics", "Metrics", $"{spell.spell}");
        if (spell.broadcastMessage && toldOf.Add(spell.spell))
            foreach (var message in spell.messageToBroadcast)
                SendMessageToBroadcaster(message);

        activityComplete.parameters.Set(0, BringsGoal ? 1 : 0);
        activityComplete.parameters.Set(1, spell.goalIndexToAnnounce);
        activityComplete.parameters.Set(2, spell.spellCount);
        activityComplete.parameters.Set(3, spell.denounceGoal);
        activityComplete.parameters.Set(4, spell.goalIndexToDenounce);
        activityComplete.parameters.Set(5, (double)spell.saveDelay);
        if (spell.checkForWizardsTales)
            SendMessageToBroadcaster(spell.messageToWizardsTaleCrystal);
        (SpellIndex, SpellContentIndex) = (0, 0);
        activityComplete.Play();
    }

    public void SendMessageToBroadcaster(string message) => GlobalBroadcaster.Send(message);
}
