namespace Lumenwise.Tests.Game;

public sealed class ChartTests : IDisposable
{
    private const string Empty = "wake a word, wake a word, wake a word";

    private static readonly string[] measures = ["Speed", "Accuracy", "Mastery"];

    private readonly Household family = new();
    private readonly Run run = Story.Start(("QEV_PlayerHome", ""));

    public void Dispose()
    {
        run.Dispose();
        family.Dispose();
    }

    // Of three questions the child knows so many. Of the others it picks one of three answers: each third time it is lucky.
    [Theory]
    [InlineData("knows all", 3, 6, "very quick, mostly, most")]
    [InlineData("knows half", 1.5, 6, "quick, often, many")]
    [InlineData("guesses", 0, 2, "no hurry, sometimes, a few")]
    [InlineData("guesses, and thinks about it", 0, 40, "no hurry, sometimes, a few")]
    [InlineData("reads slowly, but surely", 3, 40, "no hurry, mostly, many")]
    public void Each_child_is_told_what_it_can(string child, double known, float seconds, string expected)
    {
        var question = 0;
        for (var lesson = 0; lesson < 12; lesson++)
            Learn();
        Assert.True(Read(run) == expected, $"Who {child} is told: {Read(run)}");

        foreach (var (what, happen) in new (string, Action)[]
        {
            ("a lock that opens at once", () => Play("Lock", 0.1f, 1)),
            ("a lock that takes long", () => Play("Lock", 9000, 15)),
            ("a chat that goes wrong", () => Play("ComplexChat", 60, 4)),
            ("a chat that goes well", () => Play("ComplexChat", 3, 1)),
            ("a lesson that is left", () => Metrics.Instance.InitMetricsInfo()),
            ("a dinner", () => Play("SpellLearning", [(3600, 1), (seconds, 1), (seconds, 2)])),
        })
        {
            run.Do(happen);
            Assert.True(Read(run) == expected, $"Who {child} is told after {what}: {Read(run)}");
        }

        void Learn() => run.Do(() => Play("SpellLearning", [.. Enumerable.Range(0, 3).Select(_ => (seconds, Tries()))]));

        int Tries()
        {
            var isKnown = (int)((question + 1) * known / 3) > (int)(question * known / 3);
            question++;
            return isKnown ? 1 : 1 + question / 2 % 3;
        }
    }

    /// <summary>Somebody helped for some months, and doesn't any more; or the child has learned to read since. Hands and tales can't be done again.</summary>
    [Theory]
    [InlineData("SpellLearning", 1, 3, "very quick, mostly, most", "no hurry, sometimes, a few")]
    [InlineData("SpellCaster WizardsTale", 1, 3, "very quick, mostly, most", "no hurry, sometimes, a few")]
    [InlineData("SpellLearning", 3, 1, "no hurry, sometimes, a few", "very quick, mostly, most")]
    public void It_tells_how_a_child_is_and_not_how_she_was(string activitiesBefore, int triesBefore, int triesNow, string before, string now)
    {
        foreach (var activity in activitiesBefore.Split(' '))
            Answer(activity, 100, triesBefore);
        Assert.Equal(before, Read(run));
        Answer("SpellLearning", 40, triesNow);
        Assert.Equal(now, Read(run));

        void Answer(string activity, int times, int tries)
        {
            for (var time = 0; time < times; time++)
                run.Do(() => Play(activity, [(5, tries), (5, tries), (5, tries)]));
        }
    }

    [Fact]
    public void Who_has_few_words_and_knows_them_well_is_told_so()
    {
        for (var lesson = 0; lesson < 30; lesson++)
            run.Do(() => Play("SpellLearning", [(5, lesson % 10 == 9 ? 2 : 1), (5, 1), (5, 1)], $"{lesson % 3}"));
        Assert.Equal("very quick, mostly, most", Read(run));
    }

    /// <summary>She was helped with nine words, and knows one. She learns it again each day, as it is lovely; for a while others come in between.</summary>
    [Theory]
    [InlineData("SpellLearning")]
    [InlineData("ComplexChat")]
    public void A_word_or_a_chat_that_is_loved_says_nothing_of_the_others(string loved)
    {
        for (var word = 0; word < 10; word++)
            Learn($"{word}", tries: 3);
        Learn("The", tries: 1);
        var before = Read(run);
        for (var day = 0; day < 33; day++)
            Learn(day % 4 == 0 ? "Question mark<br>?" : "The", tries: 1, loved);
        Assert.Equal(("no hurry, sometimes, a few", "no hurry, sometimes, a few"), (before, Read(run)));

        for (var word = 0; word < 10; word++)
            Learn($"{word}", tries: 1); // she has learned them since
        Assert.NotEqual(before, Read(run));

        void Learn(string word, int tries, string activity = "SpellLearning") => run.Do(() => Play(activity, [(5, tries), (5, tries), (5, tries)], word));
    }

    [Theory]
    [InlineData("SpellLearning", "very quick, mostly, most")]
    [InlineData("SpellCaster", "very quick, mostly, most")]
    [InlineData("ComplexChat", "very quick, mostly, most")]
    [InlineData("WizardsTale", "very quick, mostly, most")]
    [InlineData("Lock", Empty)]
    public void A_question_counts_wherever_it_is_asked(string activity, string expected)
    {
        Assert.Equal(Empty, Read(run));
        for (var time = 0; time < 8; time++)
            run.Do(() => Play(activity, 3, 1));
        Assert.Equal(expected, Read(run));
    }

    // Twelve lessons of a game that has kept only their means.
    [Theory]
    [InlineData(3, 1, 0, "very quick, mostly, most")]
    [InlineData(1, 0.55, 0, "no hurry, sometimes, a few")]
    [InlineData(30, 1, 0, "no hurry, mostly, many")]
    [InlineData(3, 1, 36, "no hurry, mostly, a few")] // she had all of them read aloud
    public void An_older_game_tells_the_same(double speed, double accuracy, int heard, string expected)
    {
        using (var older = family.Start("tablet"))
        {
            older.Join("Ann");
            older.Do(() => Metrics.ChartSums = [new() { activityName = "SpellLearning", numberOfTimesActivityDone = 12, answers = 12, speedOfResponse = 12 * speed, rateOfAccuracy = 12 * accuracy, rightAtOnce = 36, rightHeard = heard }]);
            older.Save(0);
        }

        using var newer = family.Start("tablet");
        newer.Do(() => Profiles.Instance.Switch(0));
        newer.GoOn();
        Assert.Equal(expected, Read(newer));
    }

    [Theory]
    [InlineData(0, 5, false, "quick, often, many")]
    [InlineData(0, 40, false, "no hurry, often, a few")]
    [InlineData(1, 5, false, "no hurry, sometimes, a few")]
    [InlineData(0, 5, true, "no hurry, often, a few")] // whoever compares sounds may not read at all
    public void A_lesson_moves_it(int mistakes, double thinking, bool listens, string expected)
    {
        var pupil = new Pupil(run) { Mistakes = mistakes, Thinking = thinking, Listens = listens };
        pupil.Open(Spells.The);
        pupil.Learn();
        run.Advance(3);
        run.Do(() => ActivityManager.AddSpellToList(Spells.The));
        Assert.Equal(expected, Read(run));
        Assert.Equal(("1", "word awake"), (run.Get<Label>("WordCount").text, run.Get<Label>("WordsLabel").text));
    }

    /// <summary>Sentences to build are read aloud, and their pieces say what they are.</summary>
    [Fact]
    public void Whoever_builds_sentences_by_the_ear_knows_few_words_by_heart()
    {
        foreach (var spell in new[] { Spells.The, Spells.With, Spells.Was })
        {
            var pupil = new Pupil(run) { Listens = true };
            pupil.Open(spell);
            pupil.Learn();
            run.Advance(3);
        }

        Assert.EndsWith("a few", Read(run));
    }

    /// <summary>He leaves a lesson at each wrong answer, or closes the game, and takes another one the next day. Nobody is judged by what he hasn't brought to its end.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_leaves_where_he_is_wrong_was_wrong(bool byTheWayOut)
    {
        for (var door = 0; door <= 3; door++)
        {
            using var day = family.Start("tablet");
            if (door == 0)
                day.Join("Ann");
            else
            {
                day.Do(() => Profiles.Instance.Switch(0));
                day.GoOn();
            }

            Assert.Equal(Empty, Read(day));
            var pupil = new Pupil(day);
            pupil.Open(Spells.The);
            pupil.Learn(() => day.Newest<SpellLearningTemplateUI>()!.SpellContentIndex == door && FindWrong(day) is not null);
            if (door == 3)
                Assert.Equal("no hurry, sometimes, a few", Read(day));
            else
            {
                pupil.Tap(FindWrong(day)!.Object);
                day.Advance(1);
                if (byTheWayOut)
                    pupil.Leave();
                SaveSystem.SayGoodbye(day);
                day.Advance(0.1);
            }
        }

        static OptionsObjectData? FindWrong(Run run) =>
            run.Root.FindAll<OptionsObjectData>().Find(option => option is { Response: ResponseType.InCorrect, optionButton.CanBeUsed: true });
    }

    [Theory]
    [InlineData(Spells.The, "HelpLamp HelpYes WizardsWordsBack")]
    [InlineData(Spells.I, "ShowSolution")]
    public void Whoever_asks_for_each_solution_has_not_known_it(Spells spell, string help)
    {
        var pupil = new Pupil(run);
        pupil.Open(spell);
        var lesson = run.Newest<SpellLearningTemplateUI>()!;
        HashSet<int> helped = [];
        while (run.Root.Find("Lesson")!.IsActive)
        {
            pupil.Learn(() => !helped.Contains(lesson.SpellContentIndex) && IsOffered(help.Split(' ')[0]));
            if (!run.Root.Find("Lesson")!.IsActive)
                break;

            helped.Add(lesson.SpellContentIndex);
            foreach (var button in help.Split(' '))
            {
                run.Await(() => IsOffered(button));
                pupil.Tap(run.Root.Find(button)!);
            }
        }

        Assert.Equal(3, helped.Count);
        Assert.Equal("no hurry, sometimes, a few", Read(run));

        bool IsOffered(string button) => run.Root.Find(button) is { IsActive: true } found && found.Get<Button>()!.CanBeUsed && (spell == Spells.The || run.Newest<FractureSpell>()!.FractureSentance);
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
            foreach (var activity in (string[])[.. Enumerable.Repeat("SpellLearning", 20), "WizardsTale", "ComplexChat"])
                evening.Do(() => Play(activity, 12, 1));
            evening.Save(0);
            var length = Kept(evening).Length;
            for (var i = 0; i < 40; i++)
                evening.Do(() => Play("SpellLearning", 12, 1));
            evening.Do(Metrics.Instance.InitMetricsInfo); // the game is closed in the middle of a lesson
            evening.Do(() => Metrics.MetricInfo[^1].activityName = "SpellLearning");
            evening.Save(0);
            Assert.Equal("very quick, mostly, most", Read(evening));
            Assert.InRange(Kept(evening).Length, length - 20, length + 20);

            evening.Join("Ben");
            Assert.Equal(Empty, Read(evening));
        }

        using var morning = family.Start("tablet");
        morning.Do(() => Profiles.Instance.Switch(0));
        morning.GoOn();
        Assert.Equal("very quick, mostly, most", Read(morning));
        morning.Do(() => Play("SpellLearning", 60, 4));
        Assert.Equal("very quick, mostly, most", Read(morning)); // one bad lesson doesn't change a week

        static string Kept(Run run) => run.Preferences.GetText("Ann_0_KnightChartData");
    }

    [Fact]
    public void It_comes_along_to_the_next_device_and_goes_with_the_account()
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            for (var lesson = 0; lesson < 8; lesson++)
                tablet.Do(() => Play("SpellLearning", 3, 1));
            tablet.Learn(Spells.The);
            tablet.SignUp(family);
            tablet.Until(tablet.IsSignedIn);
        }

        using var laptop = family.Start("laptop");
        laptop.SignIn(family.Key());
        laptop.Do(() => Profiles.Instance.Switch(0));
        laptop.GoOn();
        Assert.Equal("very quick, mostly, most", Read(laptop));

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

    /// <summary>Two questions, both answered so.</summary>
    internal static void Play(string activity, float seconds, int tries) => Play(activity, [(seconds, tries), (seconds, tries)]);

    private static void Play(string activity, List<(float Seconds, int Tries)> answers, string? word = null)
    {
        var metrics = Metrics.Instance;
        metrics.InitMetricsInfo();
        var attempt = Metrics.MetricInfo[^1];
        (attempt.activityName, attempt.activityID) = (activity, word ?? (activity == "Lock" ? "FlipperLock" : $"{Metrics.MetricInfo.Count}"));
        foreach (var (seconds, tries) in answers)
        {
            var accuracy = Util.RateOfAccuracy(tries);
            attempt.testObjProps.Add(new() { numberOfRepeats = tries, speedOfResponse = seconds, rateOfAccuracy = accuracy, mastery = Util.Mastery(accuracy, seconds) });
        }

        metrics.FindAverageOfTestObjectProperties(answers.Count, skipAverage: false);
    }
}
