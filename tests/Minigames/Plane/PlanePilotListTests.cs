/*
 * Checks the list of pilots by what the game shows, what its preferences keep and what lies in the
 * cloud's folder. Where a test needs a board or a cloud setting, it writes the file first and only
 * then opens a PlaneGame on the same folder. Show presses the button of the list, and Until or
 * Wait steps the game on until the view has changed. With a saved name the list opens, without one
 * the player is asked for a name. The last test needs no game: it reads single lines of a board.
 */
using Brightfold.Lumenwise.Minigames.ZaviFlies.Pilots;
using Brightfold.Lumenwise.Minigames.ZaviFlies.UIManager;
using Lumenwise.Game.Accounts.Players;
using Lumenwise.Game.Journal;
using Tallpine;

namespace Lumenwise.Tests.Minigames;

/// <summary>The list of the best pilots, in the cloud inside the program.</summary>
public sealed class PlanePilotListTests : IDisposable
{
    private const string Ann = "Kind Golden Apple";

    /// <summary>
    /// xUnit makes a new object for each case, so no case finds the board or the preferences that
    /// another one left.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>
    /// Runs after the test method has returned, and with it the game in its using has been
    /// disposed. The folder has to outlive the game.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_flight_without_a_network_is_sent_later()
    {
        using var game = new PlaneGame(folder);
        game.Run.Preferences.Set(LeaderboardManager.SAVED_USER_NAME_PPK, Ann);
        // The 75 points are made before the list is first opened, so the later "Score: 75" must
        // come from what the game kept through the failure.
        game.Run.Do(() => game.Services.ScoreManager.AddScore(75));
        game.Run.Cloud.Connection.IsOff = true;
        Show(game);
        game.Until(() => game.Run.Root.Find("NoNet")!.IsActive);
        // The missing file shows that nothing reached the cloud, not just that the screen says so.
        Assert.False(File.Exists(Path.Combine(folder, "cloud", "scores.json")));

        game.Run.Cloud.Connection.IsOff = false;
        Show(game);
        game.Until(() => game.Run.Get<Label>("OwnScore").text is { Length: > 0 });

        Assert.Equal(($"1. {Ann}", "Score: 75"), (game.Run.Get<Label>("OwnName").text, game.Run.Get<Label>("OwnScore").text));
    }

    /// <summary>Who waits sees that somebody is on his way, and is told if nothing came of it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_board_that_answers_badly_is_far_away_today(bool isCutOff)
    {
        using var game = new PlaneGame(folder);
        game.Run.Preferences.Set(LeaderboardManager.SAVED_USER_NAME_PPK, Ann);
        if (isCutOff)
            game.Run.Cloud.Connection.CutOff(9, "/pipe");
        else
            game.Run.Cloud.Connection.Fail(9, "/pipe");

        Show(game);
        // Asked before Until steps the game on: the sign has to be there as soon as the button was
        // pressed, not only when the answer is late.
        Assert.True(game.Run.Root.Find("PilotWait")!.IsActive);
        game.Until(() => game.Run.Root.Find("NoNet")!.IsActive);

        Assert.False(game.Run.Root.Find("PilotWait")!.IsActive);
        Assert.False(game.Run.Root.Find("PilotList")!.IsActive);
    }

    /// <summary>All the world can read it, and nobody has asked a grown-up.</summary>
    [Theory]
    [InlineData(false, "NoNet")]
    [InlineData(true, "NameView")]
    public void A_board_outside_opens_when_a_grown_up_has_agreed(bool hasAgreed, string expected)
    {
        // Has to be written before the game is made on this folder. It puts the board at an
        // address outside instead of the cloud folder that the other tests use.
        File.WriteAllText(Path.Combine(folder, "cloud.json"), """{ "scores": "https://board.example", "scoresRead": "r", "scoresWrite": "w" }""");
        using var game = new PlaneGame(folder);
        game.Run.Do(() => Chronicle.IsAgreed = hasAgreed);
        Show(game);
        // Both cases end the waiting, so the test waits for that and then looks which view came.
        // No name is saved, so an open board leads to the question for one.
        game.Until(() => !game.Run.Root.Find("PilotWait")!.IsActive);
        Assert.True(game.Run.Root.Find(expected)!.IsActive);
    }

    /// <summary>A school's filter knows nothing of pilots.</summary>
    [Fact]
    public void A_page_for_people_doesn_t_say_that_a_name_is_free()
    {
        // In a raw string the \n stays two characters, and only reading the JSON turns it into a
        // line break. The board's answer so holds the lines of a web page instead of a pilot.
        WriteBoard("""{ "<html>\n<h1>Please sign in to use this network</h1>": 1 }""");
        using var game = new PlaneGame(folder);
        Show(game);
        game.Until(() => game.Run.Root.Find("NameView")!.IsActive);
        game.Run.Get<InputLine>("PilotName").Text = Ann;
        game.Run.Do(game.Run.Get<LeaderboardViewController>("Pilots").ConfirmBtn);
        game.Until(() => game.Run.Root.Find("NoNet")!.IsActive);
        // A name kept here would look confirmed at the next start, though no board has said that
        // it is free.
        Assert.Equal("", game.Run.Preferences.GetText(LeaderboardManager.SAVED_USER_NAME_PPK));
    }

    /// <summary>
    /// The first four names are refused for what they contain, the fifth only because the board has
    /// it. The last one differs from the sixth by a space at its end, which is cut off before the
    /// name is saved.
    /// </summary>
    [Theory]
    [InlineData("", "Please choose a different name.")]
    [InlineData("Emma Miller. Elm Street Leeds", "Please choose a different name.")]
    [InlineData("Kind Golden Emma", "Please choose a different name.")]
    [InlineData("Kind Golden Apple|9", "Please choose a different name.")]
    [InlineData(Ann, "Another pilot has this name.")]
    [InlineData("Brave Blue Pear", null)]
    [InlineData("Brave Blue Pear ", null)]
    public void A_name_is_chosen_once(string name, string? refusal)
    {
        // Ann's 12 points put her before a newcomer who hasn't flown, so a new name has to appear
        // as "2. Brave Blue Pear".
        WriteBoard($$"""{ "{{Ann}}": 12 }""");
        using var game = new PlaneGame(folder);
        Show(game);
        game.Until(() => game.Run.Root.Find("NameView")!.IsActive);
        game.Run.Get<InputLine>("PilotName").Text = name;
        game.Run.Do(game.Run.Get<LeaderboardViewController>("Pilots").ConfirmBtn);
        game.Until(() => game.Run.Root.Find(refusal is null ? "PilotList" : "NameError")!.IsActive);

        Assert.Equal(refusal is null ? name.Trim() : "", game.Run.Preferences.GetText(LeaderboardManager.SAVED_USER_NAME_PPK));
        if (refusal is not null)
        {
            // The next name is there already.
            Assert.Equal(refusal, game.Run.Get<Label>("NameError").text);
            // Nothing is typed in between: the name that the game put into the line after refusing
            // must pass as it is.
            game.Run.Do(game.Run.Get<LeaderboardViewController>("Pilots").ConfirmBtn);
            game.Until(() => game.Run.Root.Find("PilotList")!.IsActive);
        }
        else
            game.Until(() => game.Run.Get<Label>("OwnName").text == $"2. {name.Trim()}");
    }

    /// <summary>All the world can read it.</summary>
    [Theory]
    [InlineData("Ticklish Emerald Pumpkin", "Ticklish Emerald Pumpkin")]
    [InlineData("Ann Smith", null)]
    public void Only_a_name_that_tells_nobody_who_he_is_is_offered(string child, string? offered)
    {
        using var game = new PlaneGame(folder);
        game.Run.Do(() => game.Run.Story.ProfileName = child);
        Show(game);
        game.Until(() => game.Run.Root.Find("NameView")!.IsActive);

        var name = game.Run.Get<InputLine>("PilotName").Text;
        // This has to hold for both children. For "Ann Smith" it is the whole check, as the
        // comparison below then sets the name against itself.
        game.Run.Do(() => Assert.True(KnightNames.CanMake(name)));
        Assert.Equal(offered ?? name, name);
    }

    /// <summary>By their own names only if the game could have made them.</summary>
    [Fact]
    public void The_twenty_best_are_shown()
    {
        // The letters run from b (1 point) to z (25 points), and with the 26 of the last one there
        // are 26 pilots for 20 rows.
        WriteBoard($"{{ {string.Join(", ", Enumerable.Range(1, 25).Select(i => $"\"Pilot {(char)('a' + i)}\": {i}"))}, \"Ticklish Emerald Pumpkin\": 26 }}");
        using var game = new PlaneGame(folder);
        game.Run.Preferences.Set(LeaderboardManager.SAVED_USER_NAME_PPK, Ann);
        Show(game);
        game.Wait(3);

        var rows = game.Run.Root.Find("PilotRows")!.FindAll<LeaderboardItemController>();
        // "Pilot z" has the 25 points of the second row but is shown as "A pilot", since the game
        // could not have made that name.
        Assert.Equal((20, "1. Ticklish Emerald Pumpkin", "2. A pilot", "Score: 25"), (rows.Count, rows[0].usernameTxt.text, rows[1].usernameTxt.text, rows[1].scoreTxt.text));
    }

    /// <summary>
    /// A line is a name, a bar and a number; further fields and a carriage return at the end do no
    /// harm. Read gives null when the number is missing or no number, or when the name is blank or
    /// looks like a phone number or a web address.
    /// </summary>
    [Theory]
    [InlineData("Ann|75|x|y", 75)]
    [InlineData("Ann|75\r", 75)]
    [InlineData("Ann|many", null)]
    [InlineData("Ann", null)]
    [InlineData(" |75", null)]
    [InlineData("Call 0170 123456|75", null)]
    [InlineData("www.example/chat|75", null)]
    [InlineData("", null)]
    public void A_line_that_is_none_is_left_out(string line, int? score) => Assert.Equal(score, PlayerLeaderboardData.Read(line)?.BestScore);

    private static void Show(PlaneGame game) => game.Run.Do(game.Run.Get<UIManager>("Hud").LeaderboardBtn);

    /// <summary>
    /// Takes a JSON object of names and their points. The cloud folder is made here because no game
    /// has run on the data folder yet.
    /// </summary>
    private void WriteBoard(string scores)
    {
        Directory.CreateDirectory(Path.Combine(folder, "cloud"));
        File.WriteAllText(Path.Combine(folder, "cloud", "scores.json"), scores);
    }
}
