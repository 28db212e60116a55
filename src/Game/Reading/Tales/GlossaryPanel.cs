/*
 * Lists the new words of the open tale page and notes for the journal how the list is used.
 * Opening takes the words of the page at TaleIndex, sizes the card and fills one row for each
 * word; closing adds up the time, clears the rows and gives the page's text back to the reader. A
 * touch on a row's ear concerns both classes: the row reddens it, and the panel's Read counts and
 * speaks the word. The row turns white when the speech manager reports the end.
 */
using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;

namespace Lumenwise.Game.Reading.Tales;

/// <summary>The new words of a page. Each can be heard with what it means.</summary>
public sealed class GlossaryPanel : Component
{
    private const string Activity = "WizardsTale";

    public required Button closeButton;
    public required GameObject scrollRectContent;

    /// <summary>As high as its words want it.</summary>
    public required GameObject card;

    public float emptyHeight = 190;
    public float wordHeight = 118;

    /// <summary>A template for one word.</summary>
    public string glossaryContent = "tale/new-word";

    private static WizardsTaleManager Tale => WizardsTaleManager.Instance;

    // As the journal notes it.
    private int Milliseconds => (int)Metrics.Instance.Now * 1000;

    protected override void OnEnabled()
    {
        Metrics.GlossaryUsage.startTime = Milliseconds;
        var words = Tale.Tale.panelInformation[WizardsTalePanel.Instance.TaleIndex].glossaryInfo;
        // Three words make 190 + 3 * 118 = 544; a page without new words leaves the bare 190.
        card.Frame!.Size = card.Frame.Size with { Y = emptyHeight + wordHeight * words.Count };
        closeButton.Clicked = () => Object.Shown = false;
        TextToSpeechManager.CurrentState = true;
        var usage = Metrics.TextToSpeechButtonUsage;
        scrollRectContent.Fill(Run.Content.Template(glossaryContent)!, words, (row, word) =>
        {
            usage.screensThatProvideButton++;
            usage.opportunitiesToClickButton++;
            var entry = row.Get<GlossaryContent>()!;
            (entry.wordText.text, entry.wordMeaningText.text) = (word.name, word.meaning);
            // Added, not assigned: the row assigns its own handler in OnEnabled. An assignment
            // here would drop the red ear, and a row enabled only later would drop this one.
            entry.textToSpeechButton.Clicked += () => Read(word);
        });
    }

    protected override void OnDisabled()
    {
        var usage = Metrics.GlossaryUsage;
        usage.endTime = Milliseconds;
        // Both times are cut to whole seconds before they become milliseconds: open from 12.7 to
        // 15.2 adds 15000 - 12000 = 3000.
        usage.totalTimeTaken += usage.endTime - usage.startTime;
        closeButton.Clicked = null;
        scrollRectContent.Clear();
        TextToSpeechManager.Instance.Hush();
        Run.Story.TextToRead = Tale.Tale.panelInformation[WizardsTalePanel.Instance.TaleIndex].text; // the ear beside the page reads the page again
    }

    private static void Read(GlossaryInfos word)
    {
        WizardsTaleManager.Count(word.name);
        WizardsTaleManager.Count(word.meaning);
        Metrics.CheckAndAddActivityNameForTextToSpeechButtonUsage(Activity);
        // Each entry after the first brings its own comma, and a word that is touched twice is
        // noted twice.
        Metrics.GlossaryUsage.wordsLookedUp.Add(Metrics.GlossaryUsage.wordsLookedUp.Count == 0 ? word.name : $",{word.name}");
        Metrics.GlossaryUsage.numberOfWordsLookedUp++;
        Run.Current.Story.TextToRead = $"{word.name}{TextToSpeechManager.Gap}{word.meaning}";
        TextToSpeechManager.Instance.ConvertTextToSpeech();
    }
}

/// <summary>A new word and what it means. Its ear is red while it reads.</summary>
public sealed class GlossaryContent : Component
{
    private static readonly Color red = Colours.Of(0xff9a80ff);

    public required Label wordText;
    public required Label wordMeaningText;
    public required Button textToSpeechButton;

    protected override void OnEnabled()
    {
        // The event is static and would hold on to a cleared row, so OnDisabled must take this off
        // again.
        TextToSpeechManager.OnCompleteTextToSpeech += ToggleTextToSpeechButtonColor;
        textToSpeechButton.Clicked = () =>
        {
            textToSpeechButton.colour = red;
            WizardsTaleManager.Instance.Tell("WizardsTale", "Glossary");
        };
    }

    protected override void OnDisabled()
    {
        TextToSpeechManager.OnCompleteTextToSpeech -= ToggleTextToSpeechButtonColor;
        textToSpeechButton.Clicked = null;
    }

    /// <summary>
    /// The event names no word, so each row that listens turns white, whichever was read.
    /// </summary>
    private void ToggleTextToSpeechButtonColor() => textToSpeechButton.colour = Color.White;
}
