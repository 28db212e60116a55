/*
 * Plays each game in Wins to its win in a process of its own, kills that process, and starts the
 * game again on the same data folder. The first process prints the won value on its standard
 * output, the second prints what it finds after its start, and the two must agree. Four such pairs
 * run side by side for a game, and within a pair the folder on the disk is the one link between
 * the processes. Play writes the script into that folder and starts the program, so the process
 * before must have ended when it is called again.
 */
using System.Diagnostics;
using Lumenwise.App;

namespace Lumenwise.Tests.App;

/// <summary>Somebody pulls the plug in the middle of a small game. What the child was shown as won is still his.</summary>
public sealed class KilledGamesTests : IDisposable
{
    private const int Kills = 4;

    /// <summary>
    /// xUnit makes a new instance for each row of Wins, so no game meets the saves of another.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>How each game that keeps something is won, and where it tells of it.</summary>
    public static TheoryData<string, string, string> Wins => new()
    {
        { "maze", "seed 3; game maze; until Game.GameManager.State == Playing; wait 1; "
            + "press at 300 900; move at 400 900; release; wait 0.4; press at 300 900; move at 300 800; release; wait 0.4; "
            + "press at 300 900; move at 200 900; release; wait 0.4; press at 300 900; move at 300 1000; release; until Game.GameManager.State == Win", "pref _prefs_current_level_suffix" },
        { "card-battle", "game card-battle; real 0.6; tap Play; until scene == scn_select_level; real 0.6; tap Level1; until scene == scn_play; "
            + "until Hand.active; tap Card[type=SWORD_1,faceType=FACE_DOWN]; until Hand.active; tap Card[type=SWORD_1,faceType=FACE_DOWN]; until Game.GameplayControl.monsterHp == 6; "
            + "tap Card[type=ARROW_1,faceType=FACE_DOWN]; real 0.3; tap Card[type=ARROW_1,faceType=FACE_DOWN]; until WonCard.active; until WonCoinText.Label.text == \"$ 1\"", "pref _MatchGameData_0" },
        { "word-wheel", "game word-wheel; until scene == MainScene; real 0.5; tap Play; until scene == Level; until Hand.active; "
            + "press LetterHolder[letter=p]; move LetterHolder[letter=a] in 0.1; move LetterHolder[letter=t] in 0.1; release; real 0.9; "
            + "press LetterHolder[letter=t]; move LetterHolder[letter=a] in 0.1; move LetterHolder[letter=p] in 0.1; release; until AnimationHolder/Next.active", "pref Stars" },
        { "line-drawing", "game line-drawing; until scene == Start; real 0.5; tap Play; real 0.3; tap Chapter1; real 0.5; tap Level1; until scene == game; until Pen.active; wait 0.5; "
            + "press -1.35 -1.03; move -1 -1.22 in 0.2; move 0.85 -1.86 in 0.7; release; until WonCard.active", "pref LevelUsedInk-1" },
        { "plane", "set pref Coin__0 = 12; game plane; real 0.5; tap Upgrades; until scene == Upgrade; real 0.6; tap BuyShield", "pref STLevel__0" },
        { "balloons", "game balloons; until scene == Menu; real 3; tap ConsentYes; tap Play; until scene == Game; until Hand.active; tap Glass; until Level.Level.IsWon", "pref Level" },
        { "digging", "game digging; until HomeScreen.active; real 1.2; tap Play; until scene == Dig1; until RowHand.active; press at 92 462; release; wait 0.1; press at 92 622; release; until Messenger.active",
            "pref levelIndex_Delvework" },
        { "bounce", "game bounce; real 0.6; tap PlayButton; real 1.2; tap Level1; until scene == Play; until RingCount.Label.text == X3; wait 0.8; "
            + "press at 231 620; until Ball.x > 10.5; touch 1 press at 1196 620; wait 0.1; touch 1 release; until WonCard.active; release", "pref _CurrentBubbleLevelStar_1" },
        { "platformer", "game platformer; real 0.5; tap TitleRunner; until scene == GameLevel; real 0.8; tap Level1; until scene == level_0_0; until Hand.active; press at 640 260; release; "
            + "until Tutorial.TQPanelAction.IsShown; real 0.5; press at 640 400; release; until Runner.x > 13.66; press at 640 260; release; wait 0.64; press at 640 260; release; "
            + "until Runner.x > 28.54; press at 640 260; release; wait 0.8; press at 640 260; release; until Runner.x > 41.02; press at 640 260; release; "
            + "until Runner.x > 46.86; press at 640 260; release; until GameCompleted.TQPanelAction.IsShown", "Settings.TQGameSettings.coins" },
    };

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [MemberData(nameof(Wins))]
    public void What_was_shown_as_won_outlives_the_program(string game, string win, string won) => Parallel.For(0, Kills, i =>
    {
        // The four runs are parallel and their saves must not mix, so each has a subfolder, "0" to
        // "3".
        var own = Directory.CreateDirectory(Path.Combine(folder, $"{i}")).FullName;
        using var playing = Play(own, $"{win}; print {won}; wait 1; repeat 1000000000; print {won}; end"); // nobody reads on: so time stands still after a second, and nothing more is won
        string? shown = null;
        // Run 0 dies at a moment set by the length of the game's name: "maze" gives 500 + 240 =
        // 740 ms, "card-battle" 500 + 660 % 400 = 760 ms, and no name gives 900 or more. The other
        // runs block in ReadLine until the won value is printed, and are killed just after.
        if (i == 0)
            playing.WaitForExit(500 + game.Length * 60 % 400); // somewhere on the way
        else
            shown = playing.StandardOutput.ReadLine();
        playing.Kill();
        // Kill returns before the process is gone. Without this wait the second process could
        // start while the first still holds its files.
        playing.WaitForExit();

        // This script wins nothing, so a won value that it prints must come from what the killed
        // process left on the disk.
        using var again = Play(own, $"game {game}; real 2; print {won}");
        // Read to the end before waiting: a process whose output pipe is full would block and not
        // exit.
        var found = again.StandardOutput.ReadToEnd();
        again.WaitForExit();

        Assert.True(again.ExitCode == 0, found);
        Assert.Empty(Directory.GetFiles(own, "*.damaged", SearchOption.AllDirectories));
        // Run 0 has no printed value to compare with; for it a good exit code and no damaged file
        // are enough.
        if (i > 0)
            Assert.Equal(shown, found.Split('\n')[0]);
    });

    private static Process Play(string folder, string script)
    {
        var file = Path.Combine(folder, "script.txt");
        // The script file holds one step per line. The steps are parted at "; " with its blank, so
        // that pair must not occur inside a step.
        File.WriteAllText(file, script.Replace("; ", "\n"));
        // The data and cloud folders lie beside the script, which is how a second call with the
        // same folder finds what the first process wrote.
        return Process.Start(new ProcessStartInfo("dotnet", [typeof(ContentFolders).Assembly.Location, "script", file, "--data", Path.Combine(folder, "data"), "--cloud", Path.Combine(folder, "cloud")])
            { RedirectStandardOutput = true, RedirectStandardError = true, Environment = { ["DOTNET_EnableDiagnostics"] = "0" } })!; // a killed runtime would leave its pipes behind
    }
}
