/*
 * Tests SaveAndLoad from two sides: as the watcher that grants a promised reward, and as the
 * keeper of a game's own save file. For the reward, Start builds a scene with a watcher and writes
 * the promised threshold into the preferences; a test then changes the watched label or
 * preference, lets 0.1 seconds pass and reads Rewarded. The file test builds its own run, because
 * it needs a real data folder.
 */
using Lumenwise.Game.MinigameHost.Rewards;

namespace Lumenwise.Tests.Game;

public sealed class MinigameRewardTests
{
    /// <summary>
    /// Numbers are compared by size and times as minutes and seconds: 1:30 is 90 seconds and passes
    /// 1:05, which is 65, while 0:59 does not. Blanks inside a number don't count, so " 1 000 " is
    /// 1000. Words must match, but not in case, and removeString takes "Time " away though it is
    /// written "time ".
    /// </summary>
    [Theory]
    [InlineData("3", "3", true)]
    [InlineData("3", "2", false)]
    [InlineData("1:05", "Time 1:30", true)]
    [InlineData("1:05", "Time 0:59", false)]
    [InlineData("100", " 1 000 ", true)]
    [InlineData("won", "WON", true)]
    [InlineData("won", "5", false)]
    [InlineData("", "5", false)]
    [InlineData("0", "", true)]
    public void A_label_reaches_the_promised_value(string threshold, string text, bool isReached)
    {
        using var run = Start(threshold, """ "TextToWatch_Text": "Score", "removeString": "time " """);

        run.Get<Label>("Score").text = text;
        run.Advance(0.1);

        Assert.Equal(isReached, run.Get<SaveAndLoad>("Watch").Rewarded);
    }

    [Theory]
    [InlineData("Int", "7", false)]
    [InlineData("Float", "2.4", false)]
    [InlineData("Float", "2.3", true)]
    [InlineData("String", "gold", true)]
    public void A_preference_reaches_the_promised_value(string type, string threshold, bool isReached)
    {
        using var run = Start(threshold, $""" "LookUp": "PrefWatch", "TypeOfPref": "{type}", "WatchString": "{type}" """);

        // These stay the same for all rows: 6 falls short of 7, 2.35 lies between the thresholds
        // 2.3 and 2.4, and "Gold" matches "gold".
        run.Preferences.Set("Int", 6);
        run.Preferences.Set("Float", 2.35);
        run.Preferences.Set("String", "Gold");
        run.Advance(0.1);

        Assert.Equal(isReached, run.Get<SaveAndLoad>("Watch").Rewarded);
    }

    [Fact]
    public void A_game_can_keep_a_file()
    {
        var folder = Directory.CreateTempSubdirectory();
        using var run = new Run(TestRun.Files(("scenes/Game", """{ "name": "Game", "Button": {}, "SaveAndLoad": { "enabled": false, "RewardScreen": "Screen", "ExitBtn": "Game" }, "children": [ { "name": "Screen" } ] }""")), TestRun.Components) { DataFolder = folder.FullName };
        run.Open("Game");
        var game = run.Get<SaveAndLoad>("Game");
        game.Save_Load_obj = new SaveObject { IntItems = [3, -1], StringItems = ["äh"], FloatItems = [0.5f] };
        game.SaveFile();

        // An empty object takes the place of the saved one, so what is compared next can only have
        // come from the file.
        game.Save_Load_obj = new SaveObject();
        game.LoadFile();
        Assert.Equivalent(new SaveObject { IntItems = [3, -1], StringItems = ["äh"], FloatItems = [0.5f] }, game.Save_Load_obj, strict: true);

        // A file that can't be read must neither throw nor wipe the values already loaded.
        File.WriteAllText(Directory.GetFiles(folder.FullName, "gamesave*.save")[0], "torn");
        game.LoadFile();
        Assert.Equal("äh", game.Save_Load_obj.StringItems[0]);
        // Pending disk work has to end before its folder is deleted.
        run.Disk.Finish();
        folder.Delete(recursive: true);
    }

    private static Run Start(string threshold, string setup)
    {
        // The label begins at -1, below the numeric thresholds, so no reward is due before the
        // test writes its own text.
        var run = World.Start(("scenes/Game", $$"""
            {
              "name": "Game",
              "children": [
                { "name": "Score", "Label": { "text": "-1" } }, { "name": "Exit", "Button": {} }, { "name": "Screen" },
                { "name": "Watch", "SaveAndLoad": { "RewardScreen": "Screen", "ExitBtn": "Exit", "RewardSetuplist": [ { "Putstring": "copy", "MinigameName": "Game", {{setup}} } ] } }
              ]
            }
            """));
        // Both are set before the scene opens, so the watcher finds them from its first frame. The
        // leading space is part of the key; with a profile, its name stands in front, as in "Ann
        // MainGameRewardCheck".
        run.Preferences.Set(" MiniGameReward", threshold);
        run.Preferences.Set(" CurrentRewardID", "89");
        run.Open("Game");
        return run;
    }
}
