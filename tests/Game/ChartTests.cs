namespace Lumenwise.Tests.Game;

public sealed class ChartTests : IDisposable
{
    private static readonly string[] measures = ["Speed", "Accuracy", "Mastery"];

    private readonly Run run = Story.Start(("QEV_PlayerHome", ""));

    public void Dispose() => run.Dispose();

    // Two questions of each kind of task, all answered so. Who meets a new kind, and does it as well, stays where he is.
    [Theory]
    [InlineData("", 1, 0, "play a little first, play a little first, play a little first")]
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
        run.Call("AdventuresMenu.Pages.OpenAt", 2);
        run.Frame(0.02);

        Assert.Equal(expected, string.Join(", ", measures.Select(NameMarked)));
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
        run.Call("AdventuresMenu.Pages.OpenAt", 2);
        run.Frame(0.02);
        Assert.Equal(expected, string.Join(", ", measures.Select(NameMarked)));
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
        village.Open("QEV_Basement");
        village.Advance(0.5);
        village.Do(() => Metrics.OnChartChanged!("SpellLearning", "The"));
        village.Advance(0.5);
        Assert.False(IsOffered());
    }

    private string NameMarked(string measure) =>
        run.Root.Find($"{measure}Bands")!.Branch().Single(member => member is { Name: "ChartBand", IsActive: true } && member.Find("BandMarker")!.IsActive).Find("BandLabel")!.Get<Label>()!.text!;

    private static void Play(string activity, float seconds, int tries)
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
