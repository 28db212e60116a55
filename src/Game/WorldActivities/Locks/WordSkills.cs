using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldActivities.Locks;

/// <summary>Three kinds of locks practise words. Each that is opened enters the knight's chart.</summary>
internal static class WordSkills
{
    /// <summary>Whether the child has ever found the right boards.</summary>
    public static bool KnowsBoards => Metrics.WordSkillsPraticeSessionList.Exists(session => session.numberOfClickerLocksCompleted > 0);

    public static void Count(LockType lockType)
    {
        var skills = Metrics.WordSkillsPraticeSession;
        switch (lockType)
        {
            case LockType.FlipperLock: skills.numberOfFlipperLocksCompleted++; break;
            case LockType.DyslexicLock: skills.numberOfDyslexicLocksCompleted++; break;
            case LockType.ClickerLock: skills.numberOfClickerLocksCompleted++; break;
        }

        skills.dateCollected = Util.ShortDate(Run.Current.Clock.UtcNow);
        Metrics.AddToWordSkillsPraticeSessionList();
        Chronicle.Tell($"{MetricsActivities.Lock}", $"{lockType}", $"{EventLocks.Completed}", MetricsCategories.WordSkillsPraticeSessions);
        Metrics.Instance.CalculateKnightChartInfo();
    }
}
