/*
 * Tests the tools for makers: the cheats, the tables of measures, the rows of debug values and the
 * mail with a report. Start plays a story over the test's temporary folder with a cloud in a
 * subfolder, and Open also shows one screen and plays a frame before the test looks at it. Sent
 * mail is therefore read as files from the cloud's outbox, while left-over reports and pictures
 * are looked for in the folder itself. The tests change the game inside Do and let frames pass
 * before they read what the screens show.
 */
using Lumenwise.Game.Interface.Makers;

namespace Lumenwise.Tests.Game;

/// <summary>What only the game's makers see.</summary>
public sealed class MakerTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so no test finds files of another.
    /// Runs within one test share the folder.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>
    /// The runs are declared with using inside the tests, so they have ended before xUnit calls
    /// this and the folder goes.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void The_way_to_the_cheats_is_there_only_for_makers()
    {
        using var child = Start();
        child.Advance(2);
        Assert.False(child.Root.Find("CheatButton")!.Shown);

        using var maker = Start();
        // Set before any time passes in this run. The run above, which leaves the flag alone, is
        // the counterpart that must not show the button.
        maker.Get<CheatController>("Managers").cheatButton = true;
        maker.Advance(2);
        Assert.True(maker.Root.Find("CheatButton")!.Shown);
    }

    [Fact]
    public void Each_step_of_the_story_can_be_jumped_to_once()
    {
        using var run = Open("Cheats");
        var cheats = run.Get<CheatCodeManager>("Cheats");
        Assert.Equal(34, cheats.RequirementsList.Count);
        foreach (var (i, step) in cheats.RequirementsList.Index())
        {
            // The steps are triggered one after another in the same run, without a reset, as a
            // maker would jump through the story.
            run.Do(() => cheats.RequirmentsCheatTriggered(i));
            Assert.Equal((step.currentGoalIndex, step.adventureIndex), (run.Story.CurrentGoal, run.Story.CurrentAdventure));
            // Spells and items of earlier steps may still be there, so these two checks ask for at
            // least what the step needs: no needed spell missing, and a count not below the wanted
            // one. Goal and adventure are compared exactly.
            Assert.Empty(step.spellsToBeCompleted.Except(ActivityManager.CompletedSpells));
            Assert.All(step.inventoryItemToBeAdded, item => Assert.True(RuntimeInventory.Instance.Count(item.inventoryItemID) >= item.inventoryItemCount));
        }

        run.Do(() =>
        {
            // Step 0 has been used in the loop, and -1 and 99 lie outside the 34 steps. None of
            // the three may throw or move the story, so the goal is still that of the last step.
            cheats.RequirmentsCheatTriggered(0);
            cheats.RequirmentsCheatTriggered(-1);
            cheats.RequirmentsCheatTriggered(99);
        });
        Assert.Equal(cheats.RequirementsList[^1].currentGoalIndex, run.Story.CurrentGoal);
    }

    [Fact]
    public void A_button_does_what_stands_on_it()
    {
        using var run = Open("Cheats");
        Press("CheatsEverywhere", "GameTab6");
        // The order counts as well as the words, because Equal compares the two lists place by
        // place.
        Assert.Equal(["The", "A", "I", "And", "To", "Period", "Of", "QuestionMark", "We", "Do", "Was", "Comma", "It", "He", "Is", "Quotations"], Labels("GameCompleteSpellsPanel"));
        Do("GameCompleteSpellsPanel", "We");
        // The run is new, so the list must hold this one spell; a button that completed its
        // neighbours too would fail.
        Assert.Equal([Spells.We], ActivityManager.CompletedSpells);

        Press("GameTab2");
        Do("GameGoalsPanel", AnnouncementManager.Goals[4].goal);
        Assert.Equal((4, AnnouncementManager.Goals[4].goal), (run.Story.CurrentGoal, AnnouncementManager.CurrentGoal));

        Press("GameTab7");
        // The button is found by whatever label stands first in the panel, so its words can
        // change, but its place can't.
        Do("GameDebugPanel", Labels("GameDebugPanel")[0]);
        Assert.True(ActionRunner.Instance.showsLists);

        Press("CheatsHere", "MapTab1");
        // This is the hotspot that Start puts under _Hotspots in the scene. The panel has to be
        // filled from the place where the child is.
        Assert.Contains("Door", Labels("MapActivitiesPanel"));

        Press("CheatsEverywhere", "GameTab3");
        Assert.All(Labels("GameMapsPanel"), place => Assert.True(run.Content.HasScene(place)));
        // The label is the scene's name itself. Going there also has to close the cheats, or they
        // would lie over the new place.
        Do("GameMapsPanel", "QEV_Loft");
        run.Advance(1);
        Assert.Equal(("QEV_Loft", false), (run.Scenes.Current.Name, run.Root.Find("Cheats")!.Shown));

        void Press(params string[] buttons)
        {
            // The clicks follow each other without a frame between them. The one frame after them
            // lets the last panel settle before Labels or Do search it.
            foreach (var button in buttons)
                run.Call($"{button}.Button.Click");
            run.Frame(0.02);
        }

        List<string> Labels(string panel) => run.Root.Find(panel)!.FindAll<CheatsPanel_Button>().ConvertAll(button => button.ButtonText.text!);
        // Calls EnableShortcut on the first button with this label instead of clicking it. A label
        // that isn't there makes First throw, which fails the test.
        void Do(string panel, string label) => run.Do(run.Root.Find(panel)!.FindAll<CheatsPanel_Button>().First(button => button.ButtonText.text == label).EnableShortcut);
    }

    [Fact]
    public void Every_measure_has_its_table()
    {
        using var run = Open("Measures");
        run.Do(() =>
        {
            // One record goes into each of these lists, so that each column in the loop below has
            // exactly one cell. A new table that reads another list needs its record here too.
            Metrics.AbstractWordsTrainedList.Add(new());
            Metrics.GlossaryUsageList.Add(new() { wordsLookedUp = ["pond", "kite"], numberOfWordsLookedUp = 2 });
            Metrics.HintButtonUsageList.Add(new());
            Metrics.WordSkillsPraticeSessionList.Add(new());
            Metrics.AbstractWordsUsageTestList.Add(new());
            Metrics.ReadingComprehensionList.Add(new());
            Metrics.ReadingComprehensionV2DebugList.Add(new());
            Metrics.SpellRecognitionDebugList.Add(new());
        });
        var panel = run.Get<MetricsDebugPanel>("Measures");
        // A category added to the enum without an entry in buttonInfo fails here, and the cast
        // from category to index further down relies on the two matching.
        Assert.Equal(Enum.GetValues<MetricsCategories>().Length, panel.buttonInfo.Count);
        for (var i = 0; i < panel.buttonInfo.Count; i++)
        {
            run.Do(() => panel.OnButtonClicked(i));
            run.Frame(0.02);
            Assert.Equal(panel.buttonInfo[i].headerText.Count, panel.metricsResultHeader.Children.Length);
            Assert.All(panel.metricsResultBody.Children, column => Assert.Single(column.Children));
        }

        // The loop has opened this table once and found one cell in each column. Opening it a
        // second time must give two.
        run.Do(() => panel.OnButtonClicked((int)MetricsCategories.NumberOfWordsExposedTo));
        run.Frame(0.02);
        Assert.Equal(2, panel.metricsResultBody.Children[0].Children.Length); // each look counts

        // Back goes one level at a time: the first click closes the table and leaves the panel,
        // the second closes the panel.
        run.Call("MeasuresBack.Button.Click");
        Assert.Equal((true, false), (panel.Object.Shown, panel.metricsResultPanel.Shown));
        run.Call("MeasuresBack.Button.Click");
        Assert.False(panel.Object.Shown);
    }

    [Fact]
    public void Values_lie_over_the_picture_a_row_for_each_name()
    {
        using var run = Open("DebugPanel");
        run.Do(() =>
        {
            // Same category and name twice: the second value takes the place of the first, so one
            // row "step 2" is left. The equal warnings also share a row and the plain message gets
            // none, so six calls give three rows, and FPS makes four.
            DebugPanel.Log("step", "Knight", 1);
            DebugPanel.Log("step", "Knight", 2);
            run.Log.Write("It rains in.", LogType.Warning);
            run.Log.Write("It rains in.", LogType.Warning);
            run.Log.Write("The roof is gone.", LogType.Error);
            run.Log.Write("All is well.");
        });
        Assert.Equal(["FPS", "The roof is gone.", "step 2", "It rains in."], Rows()); // by category

        run.Do(() => DebugPanel.TurnAll(false));
        Assert.Empty(Rows());
        run.Do(() => DebugPanel.TurnAll(true));
        Assert.Equal(4, Rows().Count);

        // Takes away the rows that came from the log and keeps new ones out, while FPS and the
        // values given to DebugPanel.Log stay.
        run.Do(() => DebugPanel.IngorDefLog(true));
        run.Do(() => run.Log.Write("More rain.", LogType.Error));
        Assert.Equal(["FPS", "step 2"], Rows());

        List<string> Rows()
        {
            // The rows aren't filled at once, so some time has to pass before they are read.
            run.Advance(0.3);
            // The frame rate differs from run to run, so its value is dropped. A log message
            // stands in the value of its row, which is why the other rows give that and not the
            // title.
            return run.Root.Find("DebugRows")!.FindAll<DebugPanelField>().ConvertAll(row => row.title.text switch { "FPS" => "FPS", "step" => $"step {row.value.text}", _ => row.value.text! });
        }
    }

    [Fact]
    public void Mail_to_the_makers_has_the_log_with_it_and_a_failure_is_told()
    {
        using var run = Open("BugReport");
        var mail = run.Get<MailToDev>("BugReport");
        run.Do(mail.OpenMessageScreen);
        mail.emailInputField.Text = "mum";
        // "mum" is no address, so an answer must appear instead of a mail being sent.
        run.Do(mail.VerifyEmail);
        Assert.True(mail.responseButton.Object.Shown);

        mail.emailInputField.Text = "mum@home.example "; // as a keyboard leaves it that knows the address
        mail.MessageField.Text = " ";
        // The space after the address is forgiven, since the complaint is now about the message. A
        // message of one space counts as none, and no sending may begin.
        run.Do(mail.VerifyEmail);
        Assert.Equal((mail.noMessage, true, false), (mail.responseText.text, mail.responseButton.Object.Shown, mail.WarningPanel.Shown));

        mail.MessageField.Text = "The hen walks on her head.";
        // Closing and showing the screen again must keep the letter. The address is typed anew
        // below.
        run.Do(mail.CloseAll); // she looks for her glasses
        run.Do(() => mail.Object.Shown = true);
        run.Do(mail.OpenMessageScreen);
        Assert.Equal("The hen walks on her head.", mail.MessageField.Text);
        mail.emailInputField.Text = "mum@home.example ";
        run.Log.Write("An egg is missing.", LogType.Warning);
        // The send has to fail visibly and leave a way out through the done button. The report
        // written for it must not stay in the folder.
        run.Cloud.Connection.IsOff = true;
        run.Do(mail.VerifyEmail);
        run.Until(() => mail.warningMessage.text == mail.failed);
        Assert.True(mail.DoneButton.Shown);
        Assert.Empty(Reports());
        run.Do(mail.CloseAll);
        run.Do(() => mail.Object.Shown = true);
        run.Do(mail.OpenMessageScreen);
        Assert.Equal("The hen walks on her head.", mail.MessageField.Text); // nobody types a letter twice
        mail.emailInputField.Text = "mum@home.example";

        run.Cloud.Connection.IsOff = false;
        // The clock stands at 19:30 UTC and the subject must say 12:30, seven hours earlier,
        // whatever zone the testing machine is in.
        run.Clock.UtcNow = new DateTime(2026, 7, 4, 19, 30, 0);
        run.Advance(0.1);
        run.Do(mail.VerifyEmail);
        run.Until(() => mail.warningMessage.text == mail.done);
        Assert.Empty(Reports());
        // Assert.Single also proves that the failed try before has left no mail in the outbox.
        var sent = File.ReadAllText(Assert.Single(Directory.GetFiles(Path.Combine(folder, "cloud", "outbox"))));
        Assert.Contains("Email ID: mum@home.example\n", sent.ReplaceLineEndings("\n"));
        Assert.Contains("The hen walks on her head.", sent);
        Assert.Contains("report_", sent);
        Assert.Contains("Subject: Bug Report : 07-04-26 | 12:30:", sent); // the makers' own time

        run.Do(mail.CloseAll);
        run.Do(() => mail.Object.Shown = true);
        run.Do(mail.OpenMessageScreen);
        // Once the mail has gone the letter is dropped; the failed try above had kept it.
        Assert.Equal("", mail.MessageField.Text);
        // The length is answered while typing: VerifyEmail isn't called here, yet the answer is
        // shown.
        run.Do(() => mail.MessageField.Text = new string('k', 5000));
        Assert.Equal((mail.full, true), (mail.responseText.text, mail.responseButton.Object.Shown));

        string[] Reports() => Directory.GetFiles(folder, "report_*");
    }

    [Fact]
    public void A_child_who_taps_pictures_sends_no_mail_and_sees_no_photos()
    {
        using var run = Start();
        run.Do(() => run.Preferences.Set("EmailAddress", "mum@home.example")); // the family has an account
        // Show is used and not Open, because the address has to be stored before the screen is
        // first shown.
        Show(isOn: true);
        var mail = run.Get<MailToDev>("BugReport");
        mail.MessageField.Text = "k";
        run.Do(mail.VerifyEmail);
        // The stored address must not count as a typed one, or a child's tap would send mail in
        // the family's name.
        Assert.Equal((mail.noAddress, true, false), (mail.responseText.text, mail.responseButton.Object.Shown, mail.WarningPanel.Shown));
        Assert.False(mail.attachScreenshotButton.CanBeUsed);

        // What a grown-up has typed counts for one mail. For photos she has to show that the address is hers.
        run.Do(() => mail.emailInputField.Text = "mum@home.example");
        Assert.True(mail.attachScreenshotButton.CanBeUsed);
        // The button can be used now, but it leads to the lock for grown-ups first, and the
        // pictures stay hidden.
        run.Do(mail.OnAttachScreenshotButtonClicked);
        Assert.Equal((true, false), (run.Root.Find("GrownUpLock")!.IsActive, mail.picturesPanel.Shown));
        run.Call("GrownUpLock.Panel.Close");
        // Hiding and showing the screen forgets the address, and with it the use of the picture
        // button.
        Show(isOn: false);
        Show(isOn: true);
        Assert.Equal(("", false), (mail.emailInputField.Text, mail.attachScreenshotButton.CanBeUsed));

        void Show(bool isOn)
        {
            run.Do(() => run.Root.Find("BugReport")!.Shown = isOn);
            run.Frame(0.02);
            if (isOn)
                run.Do(run.Get<MailToDev>("BugReport").OpenMessageScreen);
        }
    }

    /// <summary>On a full disk half a picture would take the room of the next save.</summary>
    [Fact]
    public void A_letter_from_a_full_disk_goes_without_its_log_and_no_picture_stays()
    {
        using var run = Open("BugReport");
        // Acts the full disk when the game asks for a picture. For screenshot_x.png it makes a
        // folder called report_x.pdf, and a file can't be written where a folder has its name.
        run.PictureAsked += picture =>
        {
            File.WriteAllText(picture, "half of it");
            Directory.CreateDirectory(picture.Replace("screenshot_", "report_").Replace(".png", ".pdf")); // no log can be written there
        };
        var mail = run.Get<MailToDev>("BugReport");
        run.Do(mail.OpenMessageScreen);
        mail.emailInputField.Text = "mum@home.example";
        mail.MessageField.Text = "The disk is full.";
        run.Do(mail.VerifyEmail);
        // The mail must still reach "done": a log that can't be written doesn't hold up the
        // letter.
        run.Until(() => mail.warningMessage.text == mail.done);
        Assert.Contains("The disk is full.", File.ReadAllText(Assert.Single(Directory.GetFiles(Path.Combine(folder, "cloud", "outbox")))));
        Assert.Empty(Directory.GetFiles(folder, "screenshot_*"));
    }

    /// <summary>
    /// The door is there for the test of the map's activities and the second scene for the jump to
    /// another place. Changing either breaks the test of the cheat buttons.
    /// </summary>
    private Run Start() => Story.StartIn(folder, _ => GameCloud.LiveIn(Path.Combine(folder, "cloud")), ("QEV_PlayerHome", """{ "name": "_Hotspots", "children": [ { "name": "Door", "Hotspot": { "label": "Door" } } ] }"""), ("QEV_Loft", ""));

    /// <summary>
    /// The caller owns the run and has to dispose of it. The frame lets the screen react to being
    /// shown before a test uses it.
    /// </summary>
    private Run Open(string screen)
    {
        var run = Start();
        run.Do(() => run.Root.Find(screen)!.Shown = true);
        run.Frame(0.02);
        return run;
    }
}
