namespace Lumenwise.Tests.Game;

public sealed class ChartTests : IDisposable
{
    private const string Empty = "play a little first, play a little first, play a little first";

    private static readonly string[] measures = ["Speed", "Accuracy", "Mastery"];

    private readonly Household family = new();
    private readonly Run run = Story.Start(("QEV_PlayerHome", ""));

    public void Dispose()
    {
        run.Dispose();
        family.Dispose();
    }

    // Two questions of each kind of task, all answered so. Who meets a new kind, and does it as well, stays where he is.
    [Theory]
    [InlineData("", 1, 0, Empty)]
    [InlineData("SpellLearning", 3, 1, "very quick, great, most")]
    [InlineData("SpellLearning", 12, 2, "quick, good, many")]
    [InlineData("SpellLearning", 40, 3, "slow, new, some")]
    [InlineData("WizardsTale", 3, 1, "play a little first, play a little first, most")]
    [InlineData("SpellLearning SpellCaster ComplexChat", 3, 1, "very quick, great, most")]
    [InlineData("SpellLearning SpellCaster ComplexChat", 12, 2, "quick, good, many")]
    [InlineData("SpellLearning SpellCaster ComplexChat", 90, 3, "slow, new, some")]
    public void The_marker_stands_where_the_child_does(string activities, float seconds, int tries, string expected)
    {
        foreach (var activity in activities.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            run.Do(() => Play(activity, seconds, tries));
        Assert.Equal(expected, Read(run));
    }

    [Theory]
    [InlineData(0, 5, "very quick, great, many")]
    [InlineData(1, 5, "quick, good, many")]
    [InlineData(4, 10, "slow, new, some")]
    public void A_lesson_moves_it(int mistakes, double thinking, string expected)
    {
        var pupil = new Pupil(run) { Mistakes = mistakes, Thinking = thinking };
        pupil.Open(Spells.The);
        pupil.Learn();
        run.Advance(3);
        run.Do(() => ActivityManager.AddSpellToList(Spells.The));
        Assert.Equal(expected, Read(run));
        Assert.Equal(("1", "word awake"), (run.Get<Label>("WordCount").text, run.Get<Label>("WordsLabel").text));
    }

    [Fact]
    public void A_card_leads_to_the_chart_but_only_at_home()
    {
        using var village = Story.Start(("QEV_PlayerHome", ""), ("QEV_Basement", ""));
        bool IsOffered() => village.Root.Find("ChartCard")!.IsActive;
        village.Advance(0.5);
        village.Do(() => Metrics.OnChartChanged!("Archery", ""));
        village.Advance(0.5);
        Assert.False(IsOffered());

        village.Do(() => Metrics.OnChartChanged!("SpellLearning", "The"));
        village.Advance(0.5);
        Assert.True(IsOffered());
        village.Call("ChartCard.Button.Click");
        village.Advance(0.1);
        Assert.Equal((false, true), (IsOffered(), village.Root.Find("ChartPage")!.IsActive));

        village.Call("CloseMenu.Button.Click");
        village.Advance(0.5);
        village.Do(() => Metrics.OnChartChanged!("SpellLearning", "The"));
        village.Advance(0.5);
        Assert.True(IsOffered());
        village.Open("QEV_Basement");
        village.Advance(0.5);
        Assert.False(IsOffered());
        village.Do(() => Metrics.OnChartChanged!("SpellLearning", "The"));
        village.Advance(0.5);
        Assert.False(IsOffered());
    }

    /// <summary>However much was played, it takes no more room.</summary>
    [Fact]
    public void In_the_morning_it_is_as_full_as_in_the_evening()
    {
        using (var evening = family.Start("tablet"))
        {
            evening.Join("Ann");
            foreach (var activity in new[] { "SpellLearning", "WizardsTale", "ComplexChat" })
                evening.Do(() => Play(activity, 12, 2));
            evening.Save(0);
            var length = Kept(evening).Length;
            for (var i = 0; i < 40; i++)
                evening.Do(() => Play("SpellLearning", 12, 2));
            evening.Do(Metrics.Instance.InitMetricsInfo); // the game is closed in the middle of a lesson
            evening.Do(() => Metrics.MetricInfo[^1].activityName = "SpellLearning");
            evening.Save(0);
            Assert.Equal("quick, good, many", Read(evening));
            Assert.InRange(Kept(evening).Length, length - 20, length + 20);

            evening.Join("Ben");
            Assert.Equal(Empty, Read(evening));
        }

        using var morning = family.Start("tablet");
        morning.Do(() => Profiles.Instance.Switch(0));
        morning.GoOn();
        Assert.Equal("quick, good, many", Read(morning));
        morning.Do(() => Play("SpellLearning", 3, 1));
        Assert.Equal("quick, good, many", Read(morning)); // one good answer doesn't change a week

        static string Kept(Run run) => run.Preferences.GetText("Ann_0_KnightChartData");
    }

    [Fact]
    public void It_comes_along_to_the_next_device_and_goes_with_the_account()
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            tablet.Do(() => Play("SpellLearning", 3, 1));
            tablet.Learn(Spells.The);
            tablet.SignUp(family);
            tablet.Until(tablet.IsSignedIn);
        }

        using var laptop = family.Start("laptop");
        laptop.SignIn(family.Key());
        laptop.Do(() => Profiles.Instance.Switch(0));
        laptop.GoOn();
        Assert.Equal("very quick, great, most", Read(laptop));

        Assert.True(laptop.DeleteAccount());
        Assert.Equal(Empty, Read(laptop));
        Assert.DoesNotContain(family.Files("laptop").Concat(family.Files("cloud")), file => File.ReadAllText(file).Contains("SpellLearning", StringComparison.Ordinal) && !file.EndsWith("events.jsonl", StringComparison.Ordinal));
    }

    /// <summary>Opens the book there, and closes it again.</summary>
    private static string Read(Run run)
    {
        run.Call("AdventuresMenu.Pages.OpenAt", 2);
        run.Frame(0.02);
        var found = string.Join(", ", measures.Select(measure => NameMarked(run, measure)));
        run.Call("AdventuresMenu.Panel.Close");
        run.Advance(0.5);
        return found;
    }

    private static string NameMarked(Run run, string measure) =>
        run.Root.Find($"{measure}Bands")!.Branch().Single(member => member is { Name: "ChartBand", IsActive: true } && member.Find("BandMarker")!.IsActive).Find("BandLabel")!.Get<Label>()!.text!;

    internal static void Play(string activity, float seconds, int tries)
    {
        var metrics = Metrics.Instance;
        metrics.InitMetricsInfo();
        var attempt = Metrics.MetricInfo[^1];
        attempt.activityName = activity;
        var accuracy = Util.RateOfAccuracy(tries);
        for (var test = 0; test < 2; test++)
            attempt.testObjProps.Add(new() { numberOfRepeats = tries, speedOfResponse = seconds, rateOfAccuracy = accuracy, mastery = Util.Mastery(accuracy, seconds) });
        metrics.FindAverageOfTestObjectProperties(2, skipAverage: false);
    }
}
