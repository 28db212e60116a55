/*
 * Shows the recorded metrics as a table, one category at a time. Each entry of buttonInfo becomes
 * a button, and its position in that list is cast to MetricsCategories, so the same number picks
 * both the titles and the rows. A click clears the old table, builds one column per title, then
 * fills the columns cell by cell from Rows. The columns are found again through
 * metricsResultBodyPanelList, so they must be built before a value is set. The back button is
 * shared: it leaves an open table first, and closes the panel otherwise.
 */
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Interface.Makers;

/// <summary>All that was measured, as tables. Whoever opens one of the running counts adds it to its history first.</summary>
public sealed class MetricsDebugPanel : Component
{
    public required ScrollView metricsResultHeaderScrollRect;
    public required ScrollView metricsResultBodyScrollRect;
    public required Button backButton;

    /// <summary>Holds the titles.</summary>
    public required GameObject metricsResultHeader;

    /// <summary>Holds the columns.</summary>
    public required GameObject metricsResultBody;

    public required GameObject buttonsContent;
    public required GameObject buttonsPanel;
    public required GameObject metricsResultPanel;

    public required GameObject categoryButton;
    public required GameObject column;
    public required GameObject valueText;

    /// <summary>For each <see cref="MetricsCategories"/>, in their order.</summary>
    public List<ButtonInfo> buttonInfo = [];

    /// <summary>
    /// The columns of the open table in the order of their titles: value i of a row goes into
    /// column i.
    /// </summary>
    private readonly List<GameObject> metricsResultBodyPanelList = [];

    public void GenerateButtons() => buttonsContent.Fill(categoryButton, buttonInfo.Index(), (made, info) =>
    {
        made.Get<Label>()!.text = info.Item.buttonName;
        made.Get<Button>()!.Clicked = () => OnButtonClicked(info.Index);
    });

    public void DestroyButtons() => buttonsContent.Clear();

    /// <summary>
    /// Takes a position in buttonInfo. While the table is open the back button only removes it,
    /// then gets Close again, so a second press closes the panel.
    /// </summary>
    public void OnButtonClicked(int index)
    {
        metricsResultPanel.Shown = true;
        backButton.Clicked = () =>
        {
            DestroyMetricsResultHeader();
            DestroyMetricsResultBody();
            backButton.Clicked = Close;
            metricsResultPanel.Shown = false;
        };
        // A table may still stand when another is chosen; its titles and columns must go before
        // new ones are copied under the same parents.
        DestroyMetricsResultHeader();
        DestroyMetricsResultBody();
        SetMetricsResult((MetricsCategories)index);
    }

    public void SetMetricsResult(MetricsCategories metricsCategories)
    {
        // Columns come first, because each value is placed by its position. A row with more values
        // than there are titles throws: hint usage gives four values, so it needs at least four
        // titles.
        SetHeaderAndBodyTemplate((int)metricsCategories);
        foreach (var row in Rows(metricsCategories))
            foreach (var (i, value) in row.Index())
                SetMetricsValue(i, $"{value}");
        metricsResultBodyScrollRect.Position = new Vector2(0, 1);
    }

    public void SetHeaderAndBodyTemplate(int index)
    {
        // Forgets the old columns but does not remove their objects; the caller clears those
        // beforehand.
        metricsResultBodyPanelList.Clear();
        foreach (var title in buttonInfo[index].headerText)
        {
            var made = column.Copy(metricsResultBody);
            made.Name = title;
            metricsResultBodyPanelList.Add(made);
            valueText.Copy(metricsResultHeader).Get<Label>()!.text = $"<b>{title}</b>";
        }
    }

    /// <summary>
    /// Adds one cell to a column. Rows line up only because each row gives a value to the same
    /// columns in turn. Each cell also writes to the log: 20 rows of 6 values make 120 lines.
    /// </summary>
    public void SetMetricsValue(int index, string value)
    {
        valueText.Copy(metricsResultBodyPanelList[index]).Get<Label>()!.text = value;
        Run.Log.Write($"Debug metrics setted ! - {metricsResultBodyPanelList[index].Name}");
    }

    /// <summary>Each with a blank after it.</summary>
    public static string CombineListValue(List<string> list) => string.Concat(list.Select(item => $"{item} "));

    public void DestroyMetricsResultHeader() => metricsResultHeader.Clear();

    public void DestroyMetricsResultBody()
    {
        metricsResultBodyPanelList.Clear();
        metricsResultBody.Clear();
    }

    protected override void OnEnabled()
    {
        (buttonsPanel.Shown, metricsResultPanel.Shown) = (true, false);
        backButton.Clicked = Close;
        metricsResultBodyScrollRect.Scrolled = () => metricsResultHeaderScrollRect.Position = new Vector2(metricsResultBodyScrollRect.Position.X, 1); // the titles stay over their columns
        GenerateButtons();
    }

    /// <summary>
    /// A table left standing is not removed here; the next OnButtonClicked does that.
    /// </summary>
    protected override void OnDisabled() => (backButton.Clicked, metricsResultBodyScrollRect.Scrolled) = (null, null);

    /// <summary>
    /// Values stand in the order of the category's titles. The switch runs at the call, but Select
    /// reads its list only when SetMetricsResult walks it, so an entry added here is shown too.
    /// </summary>
    private static IEnumerable<object[]> Rows(MetricsCategories category)
    {
        switch (category)
        {
            case MetricsCategories.AbstractWordsTrained:
                return Metrics.AbstractWordsTrainedList.Select(entry => (object[])[entry.spellsCollected, entry.dateAndTimeCollected]);
            case MetricsCategories.NumberOfWordsExposedTo:
                Metrics.AddToNumberOfWordsExposedTo();
                return Metrics.NumberOfWordsExposedToList.Select(entry => (object[])[entry.wordsExposedCount, entry.dateCollected]);
            case MetricsCategories.GlossaryUsage:
                // The words share one cell: "cat" and "dog" become "cat dog ".
                return Metrics.GlossaryUsageList.Select(entry => (object[])[CombineListValue(entry.wordsLookedUp), entry.numberOfWordsLookedUp, entry.dateAndTimeCollected]);
            case MetricsCategories.TimeSpentInTheGame:
                // A new entry, not the running count itself, so later changes to the count leave
                // the history alone.
                Metrics.TimeSpentInTheGameList.Add(new TimeSpentInTheGame { timeSpentInTheDay = Metrics.TimeSpentInTheGame.timeSpentInTheDay, dateCollected = Metrics.TimeSpentInTheGame.dateCollected });
                return Metrics.TimeSpentInTheGameList.Select(entry => (object[])[entry.timeSpentInTheDay, entry.dateCollected]);
            case MetricsCategories.HintButtonUsage:
                return Metrics.HintButtonUsageList.Select(Usage);
            case MetricsCategories.TextToSpeechButtonUsage:
                Metrics.AddToButtonUsageList(Metrics.TextToSpeechButtonUsage, Metrics.TextToSpeechButtonUsageList);
                return Metrics.TextToSpeechButtonUsageList.Select(Usage);
            case MetricsCategories.WordSkillsPraticeSessions:
                return Metrics.WordSkillsPraticeSessionList.Select(entry => (object[])[entry.numberOfFlipperLocksCompleted, entry.numberOfDyslexicLocksCompleted, entry.numberOfClickerLocksCompleted, entry.dateCollected]);
            case MetricsCategories.AbstractWordsUsageTest:
                return Metrics.AbstractWordsUsageTestList.Select(Test);
            case MetricsCategories.ReadingComprehension:
                return Metrics.ReadingComprehensionList.Select(Test);
            case MetricsCategories.ReadingComprehensionV2:
                return Metrics.ReadingComprehensionV2DebugList.Select(entry => (object[])[entry.screenId, entry.screenNumber, entry.isAnswerCorrect, entry.numberOfQuestionScreens, entry.wizardsTaleMastery, entry.dateCollected]);
            // Takes any category not named above, so a surplus entry in buttonInfo would show
            // spell recognition.
            default:
                return Metrics.SpellRecognitionDebugList.Select(entry => (object[])[entry.testSiteId, entry.screenNumber, entry.spellRecognized, entry.accuracyOfResponse, entry.dateCollected]);
        }

        // Shared by two categories, as is Test: reordering the values means reordering the titles
        // of both.
        static object[] Usage(ButtonUsageTemplate entry) => [entry.timesButtonIsClicked, entry.opportunitiesToClickButton, entry.rateOfButtonUsage, entry.dateCollected];
        static object[] Test(BasicMetricsTemplate entry) => [entry.identity, entry.speedOfResponse, entry.numberOfRepeats, entry.rateOfAccuracy, entry.mastery, entry.dateCollected];
    }

    private void Close() => Object.Shown = false;
}

public sealed class ButtonInfo
{
    public string buttonName = "";
    /// <summary>
    /// One column per title, in the order in which Rows gives the values.
    /// </summary>
    public List<string> headerText = [];
}
