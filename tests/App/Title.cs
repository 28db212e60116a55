namespace Lumenwise.Tests;

internal static class Title
{
    /// <summary>Taps "Play". Who is new here takes the first name that he is offered; who is asked taps his face.</summary>
    public static void PlayFromTitle(this Run run)
    {
        run.Tap(640, 655);
        if (run.Root.Find("WhoAreYou") is { IsActive: true })
            run.Tap(1048, 655);
        if (run.Root.Find("Profiles") is { IsActive: true })
            run.Tap(640, 305);
    }
}
