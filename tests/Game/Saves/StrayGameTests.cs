/*
 * Plays on several computers, each a folder below one temporary folder, and changes their files
 * from outside, as a service or a person would. Play opens the game as a child, and PlayTo saves
 * her progress in slot 0. A file that can't simply be replaced is laid apart under a name that
 * ends in .apart, and OpenTitle opens the title, where such games are joined with the others.
 * Known gives the result as text, such as "9: The I, 4: The I". Many tests open the title twice,
 * as the second time must change nothing.
 */
using System.Text.Json;

namespace Lumenwise.Tests.Game;

/// <summary>A family's data folder has a life of its own: a service keeps it the same on two computers, somebody puts back a file, a drive is away.</summary>
public sealed class StrayGameTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("family-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>The game is left open at home; on the laptop, which has the same folder, Ann plays on. Then her files come home, where she goes on, too.</summary>
    [Theory]
    [InlineData(5, 2, 9, "9: The A I, 5: The A I")]
    [InlineData(9, 1, 5, "9: The A I, 5: The A I")]
    [InlineData(4, 1, 9, "9: The I, 4: The I")]
    public void What_was_played_elsewhere_while_the_game_was_open_comes_together_on_the_title(int atHome, int saves, int onLaptop, string known)
    {
        using (var run = Play("home", "Ann"))
            PlayTo(run, 4, Spells.The);
        using (var home = Play("home", "Ann"))
        {
            // Home stays open while its files are replaced, so it goes on from goal 4 in memory
            // and knows nothing of the laptop's game.
            CopyFiles("home", "laptop");
            using (var laptop = Play("laptop", "Ann"))
                PlayTo(laptop, onLaptop, Spells.I);
            CopyFiles("laptop", "home");
            // In the case 5, 2, 9 home saves twice where the laptop's goal 9 lies. The first save
            // has to lay that file apart, and the second must know its own again, so there is one
            // stray and not two.
            for (var save = 0; save < saves; save++)
                PlayTo(home, atHome, atHome == 4 ? Spells.The : Spells.A);
            Assert.Single(Strays("home"));
        }

        // The game with the higher goal becomes the autosave, wherever it was played, and the
        // other is kept as a saved game. Both get the words of both.
        for (var start = 0; start < 2; start++)
            using (var run = OpenTitle("home"))
            {
                Assert.Equal(known, Known(run));
                Assert.Empty(Strays("home"));
            }
    }

    /// <summary>Some give a file its last time by their own clock, a moment after it was written.</summary>
    [Fact]
    public void On_a_file_server_each_save_follows_the_one_before()
    {
        // Goals 4 to 7 are saved, and each time the file's time is changed afterwards, to 10:00:04
        // and so on. That alone must not make the next save take its own file for another's.
        using (var run = Play("home", "Ann"))
            for (var goal = 4; goal < 8; goal++)
            {
                PlayTo(run, goal, Spells.The);
                run.Disk.Finish();
                File.SetLastWriteTimeUtc(PathOf("home", 0, 0), new DateTime(2026, 12, 20, 10, 0, goal));
            }

        Assert.Empty(Strays("home"));
        // Slot 0 holds goal 7, so the backup in slot 1 must hold 6. The goal stands among the
        // first 200 characters; a shorter text would throw here.
        Assert.Contains("\"6\"", File.ReadAllText(PathOf("home", 1, 0))[..200]);
    }

    /// <summary>A service makes the folder the same as another device's while the game is open, and the family has an account. No word is lost, and the account never gets a game that was not played on from its own.</summary>
    [Theory]
    [InlineData("saves once more")]
    [InlineData("plays on")]
    [InlineData("finds his games deleted")]
    [InlineData("goes on from the save before, as the last one is deleted")]
    public void With_an_account_too_nothing_is_lost(string what)
    {
        using var family = new Family();
        // The text chooses the steps. "finds his games deleted" doesn't end in "is deleted" and so
        // reaches the last branch, as would any text that fits no other.
        if (what == "saves once more")
        {
            family.Play("laptop", "Brave", Spells.Period, "QEV_PlayerHome");
            family.Choose("phone", "Brave", Spells.We);
            family.Play("tablet", "Happy", Spells.Was, "QEV_PlayerHome");
            family.Sync("laptop", "tablet");
        }
        else if (what == "plays on")
        {
            family.Play("phone", "Brave", Spells.And, "QEV_KnightsYard");
            family.Play("tablet", "Brave", Spells.Of, "QEV_PlayerHome");
            family.Sync("phone", "tablet");
            family.Keep("phone", "Brave", Spells.Comma);
        }
        else if (what.EndsWith("is deleted"))
        {
            family.Connect("laptop", isOff: true);
            family.Play("laptop", "Brave", Spells.And, "QEV_PlayerHome");
            family.Delete("laptop", "Lumenwise_0_0.savj");
        }
        else
        {
            family.Keep("tablet", "Quick", Spells.And);
            family.PutBack("tablet", 1);
            family.Choose("laptop", "Quick", Spells.Was);
            family.Sync("laptop", "tablet");
        }

        family.End(Spells.He);
    }

    /// <summary>Somebody puts back Ann's game as it was at the fourth goal. Where she has gone back to that one herself, it is the one that goes on.</summary>
    [Theory]
    [InlineData("an older file is put back", "9: The A I")]
    [InlineData("an older file is put back, and the one before it is gone", "9: The A I")]
    [InlineData("an older file is put back, and the backup is gone", "9: The A I")]
    [InlineData("she chooses it", "4: The, 9: The A I")]
    public void An_older_game_does_not_take_the_place_of_the_one_that_was_played_on_from_it(string what, string known)
    {
        // The copy lies beside the computers' folders, where no game looks.
        var (path, older) = (PathOf("home", 0, 0), Path.Combine(folder, "older"));
        using (var run = Play("home", "Ann"))
        {
            PlayTo(run, 4, Spells.The);
            File.Copy(path, older);
            if (what == "she chooses it")
                run.Save(3);
            PlayTo(run, 8, Spells.A);
            PlayTo(run, 9, Spells.I);
            // Goal 9 is saved twice, so that the save before the last one is at 9, too. When goal
            // 4 is put back over the last, 9 can still be found in .before and in slot 1.
            PlayTo(run, 9, Spells.I);
            // She goes back to goal 4 herself, so that game goes on with The alone, and the one at
            // goal 9 stays beside it.
            if (what == "she chooses it")
                run.Load(3);
        }

        if (what != "she chooses it")
            File.Copy(older, path, overwrite: true);
        if (what.EndsWith("before it is gone"))
            File.Delete(Path.ChangeExtension(path, ".before"));
        if (what.EndsWith("backup is gone"))
            File.Delete(PathOf("home", 1, 0));
        for (var start = 0; start < 2; start++)
            using (var run = OpenTitle("home"))
            {
                Assert.Equal(known, Known(run));
                Assert.Empty(Strays("home"));
            }
    }

    /// <summary>There are eight places for saved games. No game gives way that the child has put there himself.</summary>
    [Theory]
    [InlineData(5, 9)]
    [InlineData(9, 5)]
    public void Where_all_places_are_taken_the_other_game_waits(int atHome, int onLaptop)
    {
        // Fills places 2 to 9 with games at goal 0 and without words.
        using (var run = Play("home", "Ann"))
            for (var slot = 0; slot < 10; slot++)
                run.Save(slot);
        CopyFiles("home", "laptop");
        using (var laptop = Play("laptop", "Ann"))
            PlayTo(laptop, onLaptop, Spells.I);
        using (var home = Play("home", "Ann"))
            PlayTo(home, atHome, Spells.A);
        File.Copy(PathOf("laptop", 0, 0), $"{PathOf("home", 0, 0)}-1.apart");
        for (var start = 0; start < 2; start++)
            using (var run = OpenTitle("home"))
            {
                // Goal 9 becomes the autosave from either side. With 5 at home and 9 on the laptop
                // the two change places, so the stray that waits is at 5 in both cases. The saved
                // games at goal 0 get the words, too.
                Assert.StartsWith("9: A I, 0: A I", Known(run));
                Assert.Contains("\"5\"", File.ReadAllText(Strays("home").Single())[..200]);
            }

        // Slot 7 is emptied with all its endings. Now there is room, and the next title must take
        // in the game that waited.
        Array.ForEach(Directory.GetFiles(Path.Combine(folder, "home"), "Lumenwise_7_0.*"), File.Delete);
        using (var run = OpenTitle("home"))
            Assert.Contains("5: A I", Known(run));
        Assert.Empty(Strays("home"));
    }

    /// <summary>The files that are written, in their order. The power fails after so many of them.</summary>
    [Fact]
    public void The_power_can_fail_at_any_moment_in_which_games_come_together()
    {
        using (var run = Play("home", "Ann"))
        {
            PlayTo(run, 5, Spells.The);
            run.Save(3);
        }

        CopyFiles("home", "laptop");
        using (var laptop = Play("laptop", "Ann"))
            PlayTo(laptop, 9, Spells.I);
        using (var run = Play("home", "Ann"))
            PlayTo(run, 6, Spells.A);
        File.Copy(PathOf("laptop", 0, 0), $"{PathOf("home", 0, 0)}-1.apart");
        // The title runs through in this copy, while home stays as it was, with the stray, for the
        // failures below.
        CopyFiles("home", "after");
        using (OpenTitle("after"))
        {
        }

        // The times of last writing give the order in which the title wrote. The backup in slot 1
        // is left out.
        var written = Directory.GetFiles(Path.Combine(folder, "after"), "*.savj").OrderBy(File.GetLastWriteTimeUtc).Where(file => !file.Contains("_1_")).ToList();
        // The autosave must come last. Slot 2 first gets the game at goal 6 that gives way, and
        // then goal 9 replaces it in slot 0. The other way round, a failure between the two would
        // leave goal 6 in neither slot.
        Assert.Equal(["Lumenwise_3_0.savj", "Lumenwise_2_0.savj", "Lumenwise_0_0.savj"], written.Select(Path.GetFileName));
        // Count 0 is a failure before the first file, 3 one after the last, with the stray still
        // there. At 2, goal 6 lies in slot 2 and in slot 0, and must not be listed twice.
        for (var count = 0; count <= written.Count; count++)
        {
            CopyFiles("home", $"{count}");
            foreach (var file in written.Take(count))
                File.Copy(file, Path.Combine(folder, $"{count}", Path.GetFileName(file)), overwrite: true);
            using var run = OpenTitle($"{count}");
            Assert.Equal("9: The A I, 6: The A I, 5: The A I", Known(run));
            Assert.Empty(Strays($"{count}"));
        }
    }

    /// <summary>Ann's, Ben's and Zoe's games lie under 0, 1 and 2, and each has a saved game, too. Then somebody changes the files.</summary>
    [Theory]
    [InlineData("the list is from before Ben and Zoe", "Ann: The, Ben: A, Zoe: I")]
    [InlineData("the list is gone", "Ann: The, Ben: A, Zoe: I")]
    [InlineData("the list is gone, or can't be opened now", "Ann: The, Ben: A, Zoe: I")]
    [InlineData("the list is from before Ben and Zoe, and Ben's game is gone", "Ann: The, Zoe: I")]
    [InlineData("Ben's and Zoe's games lie the other way round", "Ann: The, Ben: A, Zoe: I")]
    [InlineData("Zoe's game lies in Ben's place, too", "Ann: The, Ben: , Zoe: I")]
    [InlineData("Zoe's game lies as Ben's backup", "Ann: The, Ben: A, Zoe: I")]
    [InlineData("Ben's and Zoe's options lie the other way round", "Ann: The, Ben: A, Zoe: I")]
    [InlineData("Ben's options are gone", "Ann: The, Ben: A, Zoe: I")]
    public void Nobody_loses_his_game_or_gets_another_one_s_by_an_older_list_of_children(string change, string known)
    {
        var (list, older) = (Path.Combine(folder, "home", "preferences.json"), Path.Combine(folder, "older"));
        // They play in this order and so get 0, 1 and 2. The list is copied after Ann's turn, when
        // it knows nobody else.
        foreach (var (child, word) in new[] { ("Ann", Spells.The), ("Ben", Spells.A), ("Zoe", Spells.I) })
        {
            using (var run = Play("home", child))
            {
                PlayTo(run, 3, word);
                run.Save(4);
            }

            if (child == "Ann")
                File.Copy(list, older);
        }

        if (change.Contains("is from before"))
            File.Copy(older, list, overwrite: true);
        if (change.Contains("list is gone"))
            Array.ForEach(Directory.GetFiles(Path.Combine(folder, "home"), "preferences.*"), File.Delete);
        // On Linux this file exists, but reading it from the start fails. That is another case
        // than a list that isn't there.
        if (change.EndsWith("can't be opened now"))
            File.CreateSymbolicLink(list, "/proc/self/mem");
        if (change.EndsWith("Ben's game is gone"))
            Array.ForEach(Directory.GetFiles(Path.Combine(folder, "home"), "Lumenwise_*_1.*"), File.Delete);
        // Ben's and Zoe's keys change places by way of 7, which no child has: 1 to 7, 2 to 1, 7 to
        // 2. Where the options are to be gone, Ben's key is renamed, so that it isn't found.
        if (change.Contains("options"))
            foreach (var (from, to) in change.EndsWith("gone") ? [("_1", "-gone")] : new[] { ("_1", "_7"), ("_2", "_1"), ("_7", "_2") })
                File.WriteAllText(list, File.ReadAllText(list).Replace($"AC_Lumenwise{from}", $"AC_Lumenwise{to}"));
        // Changes the autosave and the saved game in slot 4 alike; the backups stay where they
        // are.
        foreach (var slot in new[] { 0, 4 })
        {
            if (change.EndsWith("games lie the other way round"))
                foreach (var (from, to) in new[] { (1, 7), (2, 1), (7, 2) })
                    File.Move(PathOf("home", slot, from), PathOf("home", slot, to));
            if (change.EndsWith("in Ben's place, too"))
                File.Copy(PathOf("home", slot, 2), PathOf("home", slot, 1), overwrite: true);
        }
        // Zoe's autosave leaves her own place and overwrites Ben's backup. She must still have her
        // word, and he must not get it.
        if (change.EndsWith("as Ben's backup"))
            File.Move(PathOf("home", 0, 2), PathOf("home", 1, 1), overwrite: true);

        for (var start = 0; start < 2; start++)
        {
            using var run = OpenTitle("home");
            Assert.Equal((known, 0), (run.Known(), Strays("home").Length));
            run.Do(() =>
            {
                // A child's number must lead to the right name and files. Where Zoe's game has
                // overwritten Ben's, he is left without a word and without a file in slot 4, as
                // hers must not become his.
                foreach (var (number, child) in ProfileSystemManager.ProfileElementsDataProperty.Index())
                {
                    Assert.Equal(child.profileName, Profiles.Instance.LabelOf(number));
                    Assert.Equal(child.profileName != "Ben" || !known.Contains("Ben: ,"), File.Exists(PathOf("home", 4, number)));
                }

                // The parts of known are the children: 2 where Ben's game is gone, otherwise 3, as
                // "Ben: " without a word counts, too.
                Assert.Equal(known.Split(", ").Length, Profiles.Instance.All.Count);
            });
        }
    }

    /// <summary>It has other rights, or is on a drive that is away. Somebody who plays has to begin anew, or goes on a little earlier.</summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 4)]
    public void A_game_that_cannot_be_opened_for_a_while_is_not_a_broken_one(bool hasOlder, int goesOnAt)
    {
        using (var run = Play("home", "Ann"))
        {
            PlayTo(run, 4, Spells.The);
            PlayTo(run, 9, Spells.A);
        }

        var (path, kept) = (PathOf("home", 0, 0), Path.Combine(folder, "kept"));
        File.Move(path, kept);
        File.CreateSymbolicLink(path, "/proc/self/mem");
        // Without the two older copies she begins at goal 0. With them she goes on at 4, the save
        // before 9.
        if (!hasOlder)
            Array.ForEach([Path.ChangeExtension(path, ".before"), PathOf("home", 1, 0)], File.Delete);

        // With older copies the first round gives the message, goes on at 4 and saves 5. The
        // second goes on at 5, and the title says nothing more.
        for (var start = 0; start < 2; start++)
        {
            using (var run = OpenTitle("home"))
                Assert.Equal(start == 0 ? "Your saved game can't be opened now, but it will come back." : null, run.Newest<SubtitlePanel>()!.Current?.text);
            using (var run = Play("home", "Ann"))
            {
                Assert.Equal((start == 0 ? goesOnAt : goesOnAt + 1, null), (run.Story.CurrentGoal, run.Newest<SubtitlePanel>()!.Current));
                PlayTo(run, goesOnAt + 1, Spells.I);
            }
        }

        var stray = Strays("home").Single();
        File.Delete(stray);
        File.Move(kept, stray);
        using (var run = OpenTitle("home"))
            Assert.StartsWith("9: The A I", Known(run));
    }

    private string PathOf(string computer, int slot, int child) => Path.Combine(folder, computer, $"Lumenwise_{slot}_{child}.savj");

    private string[] Strays(string computer) => Directory.GetFiles(Path.Combine(folder, computer), "*.apart");

    /// <summary>
    /// Overwrites files of the same name and leaves others in the target; folders below aren't
    /// copied.
    /// </summary>
    private void CopyFiles(string from, string to)
    {
        Directory.CreateDirectory(Path.Combine(folder, to));
        foreach (var file in Directory.GetFiles(Path.Combine(folder, from)))
            File.Copy(file, Path.Combine(folder, to, Path.GetFileName(file)), overwrite: true);
    }

    /// <summary>
    /// The caller closes the run. Writing is finished before it is handed out, so a test may look
    /// at the files at once.
    /// </summary>
    private Run OpenTitle(string computer)
    {
        var run = new Run(new ContentFolder(TestRun.ContentFolder()).Read, TestRun.Components) { DataFolder = Path.Combine(folder, computer) };
        run.Open("QEV_Existence");
        run.Advance(0.1);
        run.Disk.Finish();
        return run;
    }

    /// <summary>A child plays at home: she goes on where she was, or is new.</summary>
    private Run Play(string computer, string child)
    {
        var run = Story.StartIn(Path.Combine(folder, computer), ("QEV_PlayerHome", ""));
        run.Let(child);
        run.Do(() => run.Story.CreatedProfile = child);
        run.Preferences.Set($"{child}_0_IsAnyProfileDataExist", 1); // as whoever has had an account: then there is a backup, too
        return run;
    }

    private static void PlayTo(Run run, int goal, Spells word)
    {
        run.Do(() =>
        {
            run.Story.CurrentGoal = goal;
            ActivityManager.AddSpellToList(word);
        });
        run.Save(0);
    }

    /// <summary>All games of the child who plays, the autosave first: how far each has come, and what she knows there.</summary>
    private static string Known(Run run)
    {
        var games = new List<string>();
        run.Do(() =>
        {
            // Slot 1 is skipped, as the backup would list an earlier state of the autosave.
            foreach (var slot in SaveSystem.Instance.Slots.Where(slot => slot.slot != 1))
            {
                var game = SaveFileManager.Instance.GetACSaveSlotData(slot.slot)!.saveData;
                // Words are stored as numbers. Sorting them makes the text the same in whatever
                // order they were learned or joined.
                var words = JsonDocument.Parse(game.progress!["SpellsData"]).RootElement.GetProperty("Items").EnumerateArray().Select(word => (Spells)word.GetInt32()).Order();
                games.Add($"{game.mainData.variables[12]}: {string.Join(' ', words)}");
            }
        });
        return string.Join(", ", games);
    }
}
