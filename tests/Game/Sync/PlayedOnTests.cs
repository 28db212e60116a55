/*
 * Checks what happens when a device and the account hold different states of the same child's
 * game. Begin makes a tablet with the child Ann and an account, and the tests start from there:
 * they play offline, load a saved game, put an older file back, delete games or copy the disk.
 * PlayOn adds a stretch of play with the account that some of them need. A run is closed, by its
 * using, before the files of its device are changed.
 */
using System.Text.RegularExpressions;

namespace Lumenwise.Tests.Game;

/// <summary>What lies in the account is only replaced by a game that was played on from it.</summary>
public sealed class PlayedOnTests : IDisposable
{
    /// <summary>
    /// xunit makes a new instance of the class for each test, so no test sees another's devices or
    /// account.
    /// </summary>
    private readonly Household family = new();

    public void Dispose() => family.Dispose();

    /// <summary>The account says nothing of states: an older version has made it.</summary>
    [Fact]
    public void An_account_of_an_older_version_goes_on()
    {
        Begin();
        var account = family.Files("cloud/documents").Single(file => file.EndsWith("home.example.json", StringComparison.Ordinal));
        File.WriteAllText(account, File.ReadAllText(account).Replace("gameStates", "other", StringComparison.Ordinal));
        PlayOn();
        using var again = family.Start("tablet", isOnTitle: true);
        again.TakeOver();
        again.GoOn();
        Assert.Equal(2, Slots(again));
    }

    /// <summary>A long journey: more loads than a game remembers in full.</summary>
    [Theory]
    [InlineData(20)]
    [InlineData(120)]
    public void Who_was_away_for_long_gets_no_second_game(int loads)
    {
        Begin();
        using (var tablet = family.Start("tablet"))
            tablet.Learn(Spells.The);
        // Each round goes on in the game and saves it to slot 0 without a new word, so only its
        // history grows. PlayOn then meets an account that has heard of none of these rounds.
        using (var tablet = family.Start("tablet", connection => connection.IsOff = true))
            for (var day = 0; day < loads; day++)
            {
                tablet.GoOn();
                tablet.Save(0);
            }

        PlayOn();
        using var again = family.Start("tablet");
        Assert.Equal(2, Slots(again));
    }

    /// <summary>The game that the account has as his newest one lies among the saved ones now.</summary>
    [Fact]
    public void A_game_that_is_chosen_takes_its_place_in_the_account()
    {
        Begin();
        using (var tablet = family.Start("tablet"))
        {
            tablet.WaitForSignIn();
            tablet.Save(2);
            tablet.Learn(Spells.A);
            tablet.Load(2);
            tablet.Learn(Spells.I);
            Assert.Equal(("Ann: The I", true), (tablet.Known(), tablet.IsSignedIn()));
        }

        Assert.Equal("Ann: The I", family.KnownElsewhere());
    }

    /// <summary>Played without a network; then the notes of it are from before.</summary>
    [Fact]
    public void Older_notes_make_no_mixed_game()
    {
        Begin();
        var notes = family.Files("tablet").Single(file => file.EndsWith("preferences.json", StringComparison.Ordinal));
        // Read before the offline play and put back after it, so the notes no longer tell that the
        // home has changed.
        var before = File.ReadAllText(notes);
        using (var tablet = family.Start("tablet", connection => connection.IsOff = true))
        {
            tablet.Root.Find("Kettle")!.Add(new RememberShown());
            tablet.Root.Find("Kettle")!.Shown = false;
            tablet.Open("QEV_KnightsYard");
            tablet.Learn(Spells.A);
        }

        File.WriteAllText(notes, before);
        using (var tablet = family.Start("tablet", connection => connection.IsOff = true))
        {
            tablet.Learn(Spells.I);
        }

        using (var tablet = family.Start("tablet", isOnTitle: true))
            tablet.WaitForSignIn();
        // The pattern below allows for quotes, colon and spaces between the two words, as in
        // "isOn": false. The Kettle was hidden in the first offline run, and that must reach the
        // account although the notes forgot it.
        var scene = family.Files("cloud/documents").Where(file => file.Contains("saveSlot_0") && file.EndsWith("sceneData_1.json", StringComparison.Ordinal)).Select(File.ReadAllText);
        Assert.Contains(scene, text => Regex.IsMatch(text, @"isOn\W+false"));
    }

    [Fact]
    public void A_save_in_play_asks_the_account_once_and_changes_it_once()
    {
        Begin();
        var calls = new List<string>();
        using var tablet = family.Start("tablet", connection => connection.Called += calls.Add);
        // The sign-in, the start of the game and a first save have calls of their own. They come
        // before the list is cleared, so that only the calls of one save are counted.
        tablet.WaitForSignIn();
        tablet.GoOn();
        tablet.Learn(Spells.A);
        calls.Clear();
        tablet.Learn(Spells.I);
        // A call's first word is its method. Only calls to documents are looked at, and their
        // order counts too: one GET, then one POST.
        Assert.Equal(["GET", "POST"], calls.Where(call => call.Contains("/documents/projects/", StringComparison.Ordinal) || call.Contains(" documents/", StringComparison.Ordinal)).Select(call => call.Split(' ')[0]));
    }

    /// <summary>By it a child who can't read finds herself on the title.</summary>
    [Fact]
    public void An_older_list_of_children_changes_no_picture()
    {
        Begin();
        var list = family.Files("tablet").Single(file => file.EndsWith("preferences.json", StringComparison.Ordinal));
        // At this time the list has Ann alone. Zoe joins later, at index 1, so her picture 9 can't
        // come from the file that is put back.
        var before = File.ReadAllText(list);
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Zoe");
            tablet.Do(() => ProfileSystemManager.ProfileElementsDataProperty[1].profileIconIndex = 9);
            tablet.Do(() => PersistentEngineManager.SaveProfilesData(isFetchingLoginData: true));
            tablet.Learn(Spells.A);
        }

        File.WriteAllText(list, before);
        using var again = family.Start("tablet", isOnTitle: true);
        Assert.True(again.IsSignedIn());
        again.Do(() => Assert.Equal(9, ProfileSystemManager.GetProfileIconIndexByProfileName("Zoe")));
    }

    [Fact]
    public void An_older_file_of_preferences_takes_back_no_options()
    {
        Begin();
        var notes = family.Files("tablet").Single(file => file.EndsWith("preferences.json", StringComparison.Ordinal));
        var before = File.ReadAllText(notes);
        using (var tablet = family.Start("tablet"))
        {
            tablet.Do(() =>
            {
                Profiles.Instance.Options.musicVolume = 0.25f;
                Profiles.Instance.StoreOptions();
            });
            tablet.Learn(Spells.A);
        }

        File.WriteAllText(notes, before);
        // The file put back is from before the 0.25. The volume is checked on the title, before a
        // game is opened, so it has to be in force by then.
        using var again = family.Start("tablet", isOnTitle: true);
        Assert.Equal((true, 0.25f), (again.IsSignedIn(), again.Sound.MusicVolume));
    }

    /// <summary>She can't bear it loud. In the car there was no network, and on the laptop somebody has played on with her knight.</summary>
    [Fact]
    public void What_was_made_quiet_on_the_way_is_quiet_at_home()
    {
        Begin();
        using (var laptop = family.Start("laptop"))
        {
            laptop.SignIn(family.Key());
            laptop.Open("QEV_PlayerHome");
            laptop.GoOn();
            // The laptop gets four words and the tablet only one, so more was played on the
            // laptop. The volumes must still come from the tablet, where they were changed.
            foreach (var word in (Spells[])[Spells.A, Spells.Of, Spells.To, Spells.And])
                laptop.Learn(word);
        }

        using (var tablet = family.Start("tablet", connection => connection.IsOff = true))
        {
            tablet.Do(() =>
            {
                (Profiles.Instance.Options.musicVolume, Profiles.Instance.Options.speechVolume) = (0, 0.4f);
                Profiles.Instance.StoreOptions();
            });
            tablet.Learn(Spells.I);
        }

        using (var home = family.Start("tablet", isOnTitle: true))
        {
            home.WaitForSignIn();
            home.TakeOver();
            Assert.Equal((true, "Ann: The A Of To And I", 0, 0.4f), (home.IsSignedIn(), home.Known(), home.Sound.MusicVolume, home.Sound.SpeechVolume));
        }

        // The next day she wants to hear the music again. The tablet is on its way just then, and nobody touches its sliders.
        using (var laptop = family.Start("laptop"))
        {
            laptop.TakeOver();
            laptop.GoOn();
            laptop.Do(() =>
            {
                Profiles.Instance.Options.musicVolume = 0.8f;
                Profiles.Instance.StoreOptions();
            });
            laptop.Learn(Spells.Was);
        }

        // The tablet still has the music at 0 and saves later than the laptop. As nobody has
        // changed it there since, the laptop's 0.8 must win, while the 0.4 for speech, which the
        // laptop left alone, stays.
        using (var tablet = family.Start("tablet", connection => connection.IsOff = true))
            tablet.Learn(Spells.Period);
        using var again = family.Start("tablet", isOnTitle: true);
        again.TakeOver();
        Assert.Equal((true, 0.8f, 0.4f), (again.IsSignedIn(), again.Sound.MusicVolume, again.Sound.SpeechVolume));
    }

    /// <summary>It waits for a network drive, for instance. Meanwhile she begins anew.</summary>
    [Fact]
    public void A_game_that_cannot_be_opened_for_a_while_is_still_in_the_account()
    {
        Begin();
        using (var tablet = family.Start("tablet"))
        {
            tablet.Do(() => tablet.Story.CurrentGoal = 5);
            tablet.Learn(Spells.A);
        }

        foreach (var file in family.Files("tablet").Where(file => Path.GetFileName(file).StartsWith("Lumenwise_", StringComparison.Ordinal)))
            File.Delete(file);
        // On Linux this file exists, but reading it from its start fails with an I/O error: a game
        // that is there and can't be read. The folder is taken from the first file that remains
        // after the deleting, so one must remain.
        File.CreateSymbolicLink(Path.Combine(Path.GetDirectoryName(family.Files("tablet")[0])!, "Lumenwise_0_0.savj"), "/proc/self/mem");
        using (var tablet = family.Start("tablet"))
        {
            tablet.WaitForSignIn();
            tablet.Learn(Spells.I);
            Assert.Equal("Ann: I", tablet.Known());
            tablet.Open("QEV_Existence");
            tablet.Until(tablet.IsSignedIn);
            tablet.GoOn();
            Assert.Equal((5, "Ann: The A I"), (tablet.Story.CurrentGoal, tablet.Known()));
        }

        Assert.Equal("Ann: The A I", family.KnownElsewhere());
    }

    /// <summary>A school has set up its computers from one disk. On both he plays at once: nobody is asked, and on the title both games come together.</summary>
    [Fact]
    public void What_two_copies_of_one_disk_have_played_comes_together_on_the_title()
    {
        Begin();
        family.CopyDevice("tablet", "second");
        var id = family.Files("second").Single(file => file.EndsWith("device.txt", StringComparison.Ordinal));
        File.WriteAllText(id, File.ReadLines(id).First()); // it is the same computer, as far as anybody can tell
        using var second = family.Start("second");
        second.WaitForSignIn();
        using (var tablet = family.Start("tablet"))
            tablet.Learn(Spells.A);

        second.Learn(Spells.I);
        second.Learn(Spells.Of);
        // A copy with the same device.txt isn't taken for another device, so IsElsewhere stays
        // false although the tablet has played, and A is not here yet.
        Assert.Equal(("Ann: The I Of", false), (second.Known(), second.IsElsewhere()));
        second.Open("QEV_Existence");
        second.Until(second.IsSignedIn);
        Assert.Equal("Ann: The I Of A", second.Known());
        Assert.Equal("Ann: The I Of A", family.KnownElsewhere());
    }

    /// <summary>From the title, with what the account has; then the account has what she learns.</summary>
    private void PlayOn()
    {
        using (var tablet = family.Start("tablet", isOnTitle: true))
        {
            tablet.WaitForSignIn();
            Assert.True(tablet.IsSignedIn());
            tablet.Open("QEV_PlayerHome");
            tablet.GoOn();
            tablet.Learn(Spells.A);
        }

        Assert.Equal("Ann: The A", family.KnownElsewhere());
    }

    /// <summary>
    /// Counts the filled slots below SlotsEnd. The count leaves the run through a captured
    /// variable, as Do is given an action without a result.
    /// </summary>
    private static int Slots(Run run)
    {
        var count = 0;
        run.Do(() => count = Enumerable.Range(0, SaveSystem.Instance.SlotsEnd).Count(slot => SaveSystem.Instance.HasSave(slot)));
        return count;
    }

    /// <summary>
    /// Leaves a closed tablet and an account. The sign-up comes before the word, so The gets to the
    /// account by a save and not by the sign-up.
    /// </summary>
    private void Begin()
    {
        using var tablet = family.Start("tablet");
        tablet.Join("Ann");
        tablet.SignUp(family);
        tablet.Learn(Spells.The);
    }
}
