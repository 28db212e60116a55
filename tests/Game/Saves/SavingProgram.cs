namespace Lumenwise.Tests.Game;

/// <summary>"dotnet Tests.dll FOLDER" plays and saves again and again, and tells how often it was done.</summary>
internal static class SavingProgram
{
    private const int Goals = 18;

    private static void Main(string[] arguments)
    {
        using var run = Start(arguments[0]);
        for (var number = 1; ; number++)
        {
            PlayAndSave(run, number);
            Console.WriteLine(number);
        }
    }

    public static Run Start(string folder) => Story.StartIn(folder, ("QEV_PlayerHome", """{ "name": "Stone", "id": 81, "RememberTransform": {} }"""));

    /// <summary>Changes something in every part of a save.</summary>
    public static void PlayAndSave(Run run, int number)
    {
        run.Do(() =>
        {
            run.Story.Energy = number;
            run.Root.Find("Stone")!.Position = new Vector3(number, 0, 0);
            ActivityManager.IncrementActivityCount(ActivityNames.MakeTea);
            AnnouncementManager.AnnounceGoalAvailable(true, number % Goals);
        });
        run.Advance(0.04);
        run.Disk.Finish();
    }

    /// <summary>Loads the game. Variables, places, counts and goals must be those of one save: its number.</summary>
    public static int Load(Run run)
    {
        run.Load(0);
        var number = run.Story.Energy;
        Assert.Equal(
            (number, number, number % Goals),
            ((int)run.Root.Find("Stone")!.Position.X, ActivityManager.ReturnIndividualActivityCount(ActivityNames.MakeTea), AnnouncementManager.CurrentGoalIndex));
        return number;
    }
}
