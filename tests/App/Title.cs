namespace Lumenwise.Tests;

internal static class Title
{
    /// <summary>Taps "Play". Who is new here takes the first name that he is offered.</summary>
    public static void PlayFromTitle(this Run run)
    {
        run.Tap(640, 655);
        if (run.Root.Find("WhoAreYou") is { IsActive: true })
            run.Tap(1048, 655);
    }
}
