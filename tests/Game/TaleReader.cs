/*
 * Plays a wizard's tale in a running game on behalf of a test. Open sets the story to a tale and
 * starts it; Read then calls TryAct again and again until the book is shut or a condition holds,
 * and lets time pass whenever there was nothing to do. TryAct does one thing at a time: it rubs a
 * fresh page, matches halves, answers, or taps a button that leads on. Deeds and Pages record what
 * happened, for the tests and for the message when a tale gets stuck.
 */
namespace Lumenwise.Tests.Game;

/// <summary>A child with a wizard's tale: it rubs, reads, turns pages and answers, rightly or not.</summary>
internal sealed class TaleReader(Run run)
{
    /// <summary>
    /// Measured on the game's clock and counted anew for each call of Read.
    /// </summary>
    private const double Patience = 400;

    // What leads on, the most inviting first.
    private static readonly string[] wayOn = ["TakeGift", "NextQuestion", "ShowOptions", "TryAgain", "MatchNext", "MatchDone", "TaleQuiz", "TaleEnd", "TaleNext", "StartTale", "WordsDone"];

    private readonly Reader child = new(run, "WizardsTale");

    /// <summary>It taps so many wrong answers before the next right one.</summary>
    public int Mistakes { get; set; }

    /// <summary>
    /// If false, pages are left unrubbed and the reader goes straight to the buttons.
    /// </summary>
    public bool Rubs { get; init; } = true;
    public List<string> Deeds { get; } = [];

    /// <summary>All pages that it has seen, in order.</summary>
    public List<string> Pages { get; } = [];

    public bool IsReading => child.IsReading;

    /// <summary>
    /// Looked up at each use, so it is the manager of the tale that is open now; it needs one to be
    /// there.
    /// </summary>
    private WizardsTaleManager Tale => run.Newest<WizardsTaleManager>()!;

    /// <summary>Opens a tale whose words it knows.</summary>
    public void Open(int tale, int screen = -1, bool knowsWords = true)
    {
        // The story must be set before the tale starts. Without a screen, the variation is 1 and
        // the screen index 0; screen 3 gives variation 2 and index 3.
        var story = run.Story;
        (story.WizardsTaleDataIndex, story.WizardsTaleIndex, story.TaleVariation, story.TaleScreenIndex) = (tale, 0, screen < 0 ? 1 : 2, Math.Max(0, screen));
        run.Do(() =>
        {
            // Except reads the known words completely before it yields the first missing one, so
            // adding to them inside the loop does not disturb it.
            if (knowsWords)
                foreach (var spell in run.Content.Find<WizardsTales>("wizards-tales")!.wizardsTaleData[tale].requiredSpells.Except(ActivityManager.CompletedSpells))
                    ActivityManager.AddSpellToList(spell);
            run.Content.Template("readTale")!.Get<ActionList>()!.Play();
        });
        run.Advance(0.3);
        Assert.True(IsReading);
    }

    /// <summary>Goes on until the book is shut, or until this is so.</summary>
    public void Read(Func<bool>? until = null)
    {
        // The condition is asked before each deed, so Read stops without touching anything if it
        // already holds.
        for (var start = run.Clock.GameTime; IsReading && until?.Invoke() != true;)
        {
            Assert.True(run.Clock.GameTime < start + Patience, $"Stuck after: {string.Join(' ', Deeds.TakeLast(12))}");
            if (!TryAct())
                run.Advance(0.2);
        }
    }

    public string TryTap(params string[] names)
    {
        var tapped = child.TryTap(names);
        if (tapped.Length > 0)
            Deeds.Add(tapped);
        return tapped;
    }

    /// <summary>
    /// Presses at one corner, sweeps seven rows from end to end and lets go at the opposite corner.
    /// The 14 moves take 0.04 each, so that the game sees every stretch in a frame of its own.
    /// </summary>
    public void Rub()
    {
        Deeds.Add("rub");
        var picture = Reader.At(run.Root.Find("PageMist")!);
        run.Take(new PressEvent(0, picture - new Vector2(200, 150)));
        for (var y = -150; y <= 150; y += 50)
            foreach (var x in new[] { -200, 200 })
            {
                run.Take(new MoveEvent(0, picture + new Vector2(x, y)));
                run.Advance(0.04);
            }

        run.Take(new ReleaseEvent(0, picture + new Vector2(200, 150)));
        run.Advance(0.8);
    }

    private bool TryAct()
    {
        if (run.Root.Find("TalePages")!.IsActive && run.Newest<PanelData>() is { } page)
        {
            run.Advance(0.5); // the page lies
            var text = Tale.Tale.panelInformation[WizardsTalePanel.Instance.TaleIndex].text;
            // TryAct comes by several times while a page is open; the text is noted only when it
            // differs from the last one.
            if (Pages.LastOrDefault() != text)
                Pages.Add(text);
            Assert.Equal((true, 255), (page.taleImage.art is not null, page.taleImage.colour.A));
            // Only a picture not yet rubbed is taken, so a page is not rubbed for ever. After the
            // rub the next turn looks at the page afresh.
            if (Rubs && page.unrevealedImage is { Object.Shown: true, Rubbed: 0 })
            {
                Rub();
                return true;
            }
        }

        // The first that succeeds ends the turn. Questions come before the buttons that lead on,
        // so none is passed over while it can be answered.
        return TryMatch() || TryAnswer() || TryTap(wayOn).Length > 0;
    }

    private bool TryAnswer()
    {
        // With Mistakes at 2, two wrong options are tapped, then a right one. If no option of the
        // wanted kind is shown, nothing is counted and TryAct goes on to the buttons.
        var wanted = Mistakes > 0 ? ResponseType.InCorrect : ResponseType.Correct;
        if (child.Find("TaleOption").Find(button => button.Object.Get<OptionsObjectData>()!.Response == wanted) is not { } answer)
            return false;

        Mistakes = Math.Max(0, Mistakes - 1);
        Deeds.Add($"{wanted}");
        child.Tap(answer.Object);
        return true;
    }

    // One half, then the other.
    private bool TryMatch()
    {
        var questions = run.Root.Find("Questions")!.FindAll<WizardsTaleVariation_V2Button>();
        var answers = child.Find("TaleAnswer").ConvertAll(button => button.Object.Get<WizardsTaleVariation_V2Button>()!);
        // Once all questions are connected there is nothing left to match, and the turn passes to
        // the other deeds.
        if (answers.Count == 0 || questions.Find(half => !half.IsConnected) is not { } question)
            return false;

        if (!question.IsSelected)
            child.Tap(question.Object);
        var options = Tale.Screen.optionsInfo;
        // An answer half points into the options of the screen, and the option names its question.
        // Only a correct option for this question fits.
        var fitting = answers.Find(half => options[half.DataIndex] is { isCorrectOption: true } option && option.questionIndex == question.DataIndex)!;
        // Another free half is taken for a wanted mistake, but also when the fitting one is
        // already connected to a different question. Both are noted as "mismatch".
        var chosen = Mistakes > 0 || fitting.IsConnected ? answers.Find(half => half != fitting && !half.IsConnected)! : fitting;
        Mistakes = Math.Max(0, Mistakes - 1);
        Deeds.Add(chosen == fitting ? "match" : "mismatch");
        child.Tap(chosen.Object);
        return true;
    }
}
