using Lumenwise.Game.Playing;

namespace Lumenwise.Tests.Game;

/// <summary>A child with a wizard's tale: it rubs, reads, turns pages and answers, rightly or not.</summary>
internal sealed class TaleReader(Run run)
{
    private const double Patience = 400;

    private readonly Reader child = new(run, "WizardsTale");
    private readonly Tales tales = new(run);

    /// <summary>It taps so many wrong answers before the next right one.</summary>
    public int Mistakes { get => tales.Mistakes; set => tales.Mistakes = value; }

    public bool Rubs { init => tales.Rubs = value; }
    public List<string> Deeds { get; } = [];

    /// <summary>All pages that it has seen, in order.</summary>
    public List<string> Pages { get; } = [];

    public bool IsReading => child.IsReading;

    private WizardsTaleManager Tale => run.Newest<WizardsTaleManager>()!;

    /// <summary>Opens a tale whose words it knows.</summary>
    public void Open(int tale, int screen = -1, bool knowsWords = true)
    {
        var story = run.Story;
        (story.WizardsTaleDataIndex, story.WizardsTaleIndex, story.TaleVariation, story.TaleScreenIndex) = (tale, 0, screen < 0 ? 1 : 2, Math.Max(0, screen));
        run.Do(() =>
        {
            if (knowsWords)
                foreach (var spell in run.Content.Find<WizardsTales>("wizards-tales")!.wizardsTaleData[tale].requiredSpells.Except(ActivityManager.CompletedSpells))
                    ActivityManager.AddSpellToList(spell);
            run.Content.Template("readTale")!.Get<ActionList>()!.Play();
        });
        run.Advance(0.5);
        Assert.True(IsReading);
    }

    /// <summary>Goes on until the book is shut, or until this is so.</summary>
    public void Read(Func<bool>? until = null)
    {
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

    private bool TryAct()
    {
        if (run.Root.Find("TalePages")!.IsActive && run.Newest<PanelData>() is { } page)
        {
            run.Advance(0.5); // the page lies
            var text = Tale.Tale.panelInformation[WizardsTalePanel.Instance.TaleIndex].text;
            if (Pages.LastOrDefault() != text)
                Pages.Add(text);
            Assert.All(new[] { page.taleImage, page.revealedImage }.OfType<Image>(), picture => Assert.Equal((true, 255), (picture.art is not null, picture.colour.A)));
        }

        if (tales.Next() is not { } deed)
            return false;

        Deeds.Add(deed.Name);
        run.Play(deed);
        run.Advance(0.4); // what comes then is looked at first
        return true;
    }
}
