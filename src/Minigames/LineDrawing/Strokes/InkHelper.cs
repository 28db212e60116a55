namespace om.driftwing.minigames.inkreachphysics.Strokes;

/// <summary>What ink costs, and what it brings to save it.</summary>
public static class InkHelper
{
    // A careful line along the guide uses nearly this share of the limit.
    private const double GuideShare = 0.3;

    public static int TutorialPathPointToInk(int tutorialPathPoints) => (int)(tutorialPathPoints * 2.5);

    public static int drawingManagerLineToInk(int lineCount) => lineCount * 2;

    /// <summary>For guides of so many dashes each.</summary>
    public static int LimitFor(IEnumerable<int> dashes) => (int)(dashes.Sum(TutorialPathPointToInk) / GuideShare);

    /// <summary>The share that is used, in whole hundredths.</summary>
    public static float Fraction(int usedInk, int limitInk) => (float)Math.Round((double)((float)usedInk / limitInk), 2);

    /// <summary>-1 for what was never won.</summary>
    public static int usedInkToStars(float usedInk) => usedInk < 0 ? -1 : (double)(1 - usedInk) switch
    {
        > 0.66 => 3,
        > 0.33 => 2,
        _ => 1,
    };
}
