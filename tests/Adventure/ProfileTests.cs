/*
 * Checks that the games and volumes of several profiles stay apart, also across restarts.
 * Village.StartIn starts a run that keeps its data in a folder, and a second run on the same
 * folder plays the part of the next start of the program. The first run has to be disposed before
 * the second begins, which is why some tests put it in a block of its own.
 */
namespace Lumenwise.Tests.Adventure;

public sealed class ProfileTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new object for each test case, so no case finds the profiles of another.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>
    /// Runs after the test method has returned, when its runs are already disposed and no longer
    /// use the folder.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void What_one_child_had_begun_does_not_happen_to_the_next()
    {
        using var run = Village.StartIn(
            folder,
            ("later", """{ "isBlocking": true, "actions": [ { "ActionWait": { "seconds": 1 } }, { "ActionSetVariable": { "variable": 0, "value": 50 } } ] }"""),
            ("newcomer", """{ "actions": [ { "ActionCreateProfile": { "label": "Ben" } }, { "ActionSetVariable": { "variable": 1, "value": "welcome" } } ] }"""));
        run.Do(() => Profiles.Instance.Create("Ann"));
        run.Variables.Set(0, 9);
        // "later" waits one second and would then write 50 to variable 0. It is still waiting when
        // "newcomer" creates Ben.
        run.Do(run.List("later").Play);
        run.Do(SaveSystem.SaveAutoSave);

        run.Do(run.List("newcomer").Play);
        run.Advance(2);

        // Variable 0 is back at its starting value 2: neither Ann's 9 nor the 50 of her waiting
        // list reaches Ben. The list that created him does go on, or "welcome" would be missing.
        Assert.Equal((2, "welcome"), (run.Variables.GetInt(0), run.Variables.GetText(1)));
        Assert.Empty(SaveSystem.Instance.Slots);
    }

    [Fact]
    public void What_was_held_after_a_fault_is_not_saved_over_the_next_childs_game()
    {
        using var run = Village.StartIn(folder);
        run.Do(() =>
        {
            Profiles.Instance.Create("Ann");
            Profiles.Instance.Create("Ben");
            // Hold returns an action that would save the game as it is now, which is Ann's. Called
            // after the switch to Ben, it must not leave a save in his slot 0.
            var save = SaveSystem.Instance.Hold()!;
            Profiles.Instance.Switch(1);
            save();
            Assert.False(SaveSystem.Instance.HasSave(0));
        });
    }

    /// <summary>However the number of the one who plays came to be wrong.</summary>
    [Theory]
    [InlineData(-1)]
    [InlineData(7)]
    public void A_game_is_found_though_nobody_knows_who_played_last(int active)
    {
        using (var run = Village.StartIn(folder))
        {
            run.Do(() => Profiles.Instance.Create("Ann"));
            run.Variables.Set(0, 9);
            run.Do(SaveSystem.SaveAutoSave);
            run.Advance(0.1);
            // Only profile 0 exists, so both -1 and 7 point to nobody. The next run has to settle
            // on Ann all the same.
            run.Do(() => run.Preferences.Set("AC_ActiveProfile", active));
        }

        using var next = Village.StartIn(folder);
        next.Do(() => Assert.True(SaveSystem.Instance.TryLoad(0)));
        next.Advance(0.1);
        Assert.Equal((9, "Ann"), (next.Variables.GetInt(0), next.Get<Profiles>("Adventure").Options.label));
    }

    /// <summary>Music and voices on two devices, and when somebody has chosen that; 0 in files of older versions.</summary>
    [Theory]
    [InlineData(0.2, 1, 5, 0.8, 1, 7, "0.8 1 7")]
    [InlineData(0.8, 1, 7, 0.2, 1, 5, "0.8 1 7")]
    [InlineData(1, 1, 0, 0.2, 0.5, 7, "0.2 0.5 7")]
    [InlineData(1, 1, 0, 0.2, 1, 0, "0.2 1 0")]
    [InlineData(0.8, 0.4, 5, 0.2, 0, 7, "0.2 0.4 7")]
    public void Where_two_devices_meet_it_is_as_loud_as_was_chosen_last(float music, float speech, long chosen, float otherMusic, float otherSpeech, long otherChosen, string expected)
    {
        var options = new OptionsData { musicVolume = music, speechVolume = speech, chosen = chosen };
        // Changes options in place. The side with the higher number wins: 5 against 7 gives the
        // volumes of 7. If both are 0, the other's 0.2 is taken. In the last row the other's
        // speech volume is 0 and does not replace 0.4, though its music volume is taken.
        options.TakeLaterChoice(new OptionsData { musicVolume = otherMusic, speechVolume = otherSpeech, chosen = otherChosen });
        // Invariant, so that the decimal point is the same on a machine set to another language.
        Assert.Equal(expected, FormattableString.Invariant($"{options.musicVolume} {options.speechVolume} {options.chosen}"));
    }

    [Fact]
    public void Each_child_has_slots_and_volumes_of_its_own()
    {
        using (var run = Village.StartIn(folder))
        {
            var (profiles, saves) = (run.Get<Profiles>("Adventure"), run.Get<SaveSystem>("Adventure"));
            List<string> told = [];
            profiles.Switching += label => told.Add($"to {label}");
            profiles.ProfileSwitched += id => told.Add($"{id}");

            Assert.Equal((0, 1), (profiles.Create("Ann"), profiles.Create("Ben")));

            run.Do(() => profiles.Switch(1));
            profiles.Options.musicVolume = 0.5f;
            profiles.StoreOptions();
            // The new saves get the numbers 2 and 3, and one without a name has an empty label.
            SaveNew();
            saves.Rename(2, "By the gate");
            SaveNew();

            Assert.Equal(["2 By the gate", "3 "], saves.Slots.Select(slot => $"{slot.slot} {slot.label}"));
            // An unknown number changes nothing: Ben's volume stays, and no event appears in told.
            Assert.False(profiles.Switch(7));
            Assert.Equal(0.5f, run.Sound.MusicVolume);

            run.Do(() => profiles.Switch(0));

            Assert.Equal((1f, 0), (run.Sound.MusicVolume, saves.Slots.Count));
            Assert.Equal(["to Ben", "1", "to Ann", "0"], told);

            // Leaves Ben as the one who played last, which the second run expects to find.
            run.Do(() => profiles.Switch(1));

            void SaveNew()
            {
                Assert.True(saves.SaveNew());
                // The game needs a frame and the disk has to finish before the save can be counted
                // on. Without both, the next step could come before the file.
                run.Advance(0.02);
                run.Disk.Finish();
            }
        }

        using (var run = Village.StartIn(folder, ("keep", """{ "actions": [ { "ActionSave": { "slot": -1 } } ] }""")))
        {
            run.Frame(0);
            var (profiles, saves) = (run.Get<Profiles>("Adventure"), run.Get<SaveSystem>("Adventure"));

            Assert.Equal(("Ben", "Ann", 0.5f), (profiles.Options.label, profiles.LabelOf(0), run.Sound.MusicVolume));

            run.Do(() => saves.Delete(2));

            Assert.Equal([3], saves.Slots.Select(slot => slot.slot));
            Assert.True(saves.SaveNew()); // into the free one
            run.Advance(0.02);
            run.Disk.Finish();
            // The number 2, freed by the deletion, is used again before a higher one.
            Assert.True(saves.HasSave(2));

            // Slots 2 and 3 are taken, so with room for two the list "keep", which asks for a new
            // slot, finds none.
            saves.maximumSaves = 2;
            run.Do(run.List("keep").Play);

            Assert.Equal("No room to save.", run.Heard()); // all are full
        }
    }
}
