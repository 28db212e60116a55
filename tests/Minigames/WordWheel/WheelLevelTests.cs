/*
 * Plays the word wheel through its real input and checks the levels that are shipped. One test
 * inspects each level without spelling, two spell all words of chosen levels or of the whole game,
 * and one presses at random and then asks for a playable level. WheelGame turns a word into a
 * press, moves and a release; the result is read from the finished words, the preview and the
 * panel named Won.
 */
using Lumenwise.Minigames.WordWheel.Letters;
using Lumenwise.Minigames.WordWheel.Screens;
using Microsoft.Xna.Framework.Input;
using GlobalVariables = Lumenwise.Minigames.WordWheel.Progress.GlobalVariables;

namespace Lumenwise.Tests.Minigames;

public sealed class WheelLevelTests
{
    /// <summary>
    /// The size in view points for which the room of the board is measured: 720 wide and 1280 high.
    /// </summary>
    private static readonly Vector2 stand = new(720, 1280);

    /// <summary>Whatever is shown can be found, is known, is heard, and has room.</summary>
    [Fact]
    public void Every_level_can_be_solved()
    {
        using var game = new WheelGame();
        List<string> mistakes = [];
        var levels = game.Levels;
        for (var pack = 0; pack < levels.packs.Count; pack++)
            for (var world = 0; world < levels.packs[pack].ChildNodes.Count; world++)
                for (var level = 0; level < levels.packs[pack].ChildNodes[world]!.ChildNodes.Count; level++)
                {
                    game.Begin(pack, world, level);
                    // FindMistakes is lazy and reads the open level, so AddRange has to run it
                    // before the next Begin.
                    mistakes.AddRange(FindMistakes(game).Select(mistake => $"{pack} {world} {level}: {mistake}"));
                }

        Assert.Empty(mistakes);
    }

    /// <summary>As quickly as a finger can, on an old tablet, too; on a phone and on a wide screen.</summary>
    [Theory]
    [InlineData(0, 0, 0, 390, 844, 60)]
    [InlineData(0, 0, 4, 1920, 1080, 20)]
    [InlineData(1, 1, 0, 390, 844, 20)]
    [InlineData(1, 3, 5, 1920, 1080, 60)]
    [InlineData(4, 2, 0, 390, 844, 60)]
    [InlineData(4, 3, 5, 1920, 1080, 20)]
    public void Strokes_of_a_finger_find_all_words(int pack, int world, int level, int width, int height, double framesASecond)
    {
        using var game = new WheelGame(framesASecond: framesASecond);
        // The window gets its size before the level is opened, so the level begins with it.
        game.Run.Screen.Window = new Point(width, height);
        game.Begin(pack, world, level);

        string[] words = [.. game.Board.targetWords];
        foreach (var (i, word) in words.Index())
        {
            // Words with an even index jump from letter to letter in one move, the others take
            // eight small ones, so both a quick and a slow finger are tried.
            game.Spell(word, moves: i % 2 == 0 ? 1 : 8);
            Assert.Equal((word, "CorrectWord"), (game.Finger.finishedWords[^1], game.Preview));
        }

        Assert.All(game.Board.rows, row => Assert.True(row.wordSolved));
        game.Until(() => game.Run.Root.Find("Won")!.IsActive, patience: 2);
    }

    /// <summary>Its strokes bend, and miss the middle of each letter. Yet each word is the one that it means, up to the last dish.</summary>
    [Theory]
    [InlineData(25)]
    [InlineData(144)]
    public void A_small_hand_plays_all_levels(double framesASecond)
    {
        using var game = new WheelGame(framesASecond: framesASecond);
        // Only the first level is opened directly. The later ones are reached with the Next
        // button, so the test also covers the way from one level to the next.
        game.Begin();
        var (stars, levels) = (0, game.Levels.xmlDocument.SelectNodes("//level")!.Count);
        for (var i = 0; i < levels; i++)
        {
            foreach (var word in game.Board.targetWords)
            {
                game.Spell(word, moves: 6, miss: 32);
                // The index stands on both sides only so that a failure names the level.
                Assert.Equal((i, word), (i, game.Finger.finishedWords.LastOrDefault()));
                // One star is expected for each word, and the sum must equal the stored number at
                // the end.
                stars++;
            }

            game.Until(() => game.Run.Root.Find("Won")!.IsActive, patience: 2);
            game.Wait(0.4);
            game.Tap("Won/AnimationHolder/Next");
            game.Wait(0.7);
            game.Until(() => game.IsReady, patience: 3);
        }

        // Counted from zero: the frontier has to stand at pack 4, world 3, level 5 after the last
        // word.
        Assert.Equal(((4, 3, 5), stars), (game.Levels.Frontier, game.Run.Preferences.GetInt("Stars")));
    }

    /// <summary>Two fingers everywhere, and the Escape key. However it ends, a word can be spelled then.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Whoever_hammers_on_the_screen_breaks_nothing(int seed)
    {
        const int touches = 3000;

        // Starts in the middle of the game with stars, coins and an unlocked world, so that more
        // than the first level is within reach of the taps.
        using var game = new WheelGame(new() { ["Stars"] = 9, ["LastUnlockedWorld"] = 1, ["Coins"] = 60 }).Begin(0, 1, 5);
        var (chance, run) = (new Random(seed), game.Run);
        HashSet<string> seen = [];
        for (var i = 0; i < touches; i++)
        {
            // Even rounds use finger 0, odd rounds finger 1. Each is lifted before the next round
            // begins.
            var (finger, at) = (i % 2, Somewhere());
            if (run.Pointing.Find(at) is { Name: "GoHome" })
                continue;

            run.Take(new PressEvent(finger, at));
            // Either no move or three. The place is stored in the same step, so the finger is
            // lifted where the last move ended.
            for (var moves = chance.Next(2) * 3; moves > 0; moves--)
                run.Take(new MoveEvent(finger, at = Somewhere()));
            game.Wait(chance.NextDouble() * 0.1);
            run.Take(new ReleaseEvent(finger, at));
            if (chance.Next(20) == 0)
            {
                run.Take(new KeyEvent(Keys.Escape, IsDown: true));
                run.Take(new KeyEvent(Keys.Escape, IsDown: false));
            }

            game.Wait(chance.NextDouble() * 0.3);
            seen.Add(run.Scenes.Current.Name);
        }

        game.Wait(2);
        // Both scenes must have been visited, and no other: otherwise the taps went too few ways,
        // or out of the game.
        Assert.Equal(["Level", "MainScene"], seen.Order());
        // Three ends are accepted: a level that can be played, an open popup, or the main scene.
        Assert.True(game.IsReady || run.Get<MenuManager>("Canvas").currentPopUpMenu is not null || run.Scenes.Current.Name == "MainScene", "Nobody can play, and nothing tells why.");
        Assert.True(game.Ask(() => GlobalVariables.coins >= 0 && GlobalVariables.bonusWordsCollected >= 0));

        // Opens the first level anew, whatever scene or popup the taps have left behind, and
        // proves that a word still counts.
        game.Begin();
        game.Spell(game.Board.targetWords[0]);
        Assert.Equal("CorrectWord", game.Preview);

        Vector2 Somewhere() => new(chance.Next(720), chance.Next(1280));
    }

    /// <summary>
    /// Yields a text for each fault of the level that is open, and nothing for a good one.
    /// </summary>
    private static IEnumerable<string> FindMistakes(WheelGame game)
    {
        var (board, dictionary) = (game.Board, game.Run.Newest<ExtraWordUtil>()!);
        foreach (var row in board.rows)
        {
            if (row.Cells.Count != row.word.Length || row.word.Length < 2)
                yield return $"\"{row.word}\" has {row.Cells.Count} cells";
            // WayOf has to give one letter of the wheel for each letter of the word; a shorter way
            // means that the wheel lacks one.
            if (board.WayOf(row.word).Count != row.word.Length)
                yield return $"\"{row.word}\" can't be spelled";
            if (!game.Ask(() => dictionary.isExtraWord(row.word)))
                yield return $"\"{row.word}\" is in no dictionary";
        }

        // Whatever a finger finds is heard, also what goes into the jar.
        var letters = string.Concat(board.offeredLetters);
        // Goes through the whole list of extra words, but asks for a recording only where the
        // wheel can spell the word. The check of the letters comes first and spares most words the
        // search for a way.
        foreach (var word in game.Ask(() => ExtraWordUtil.extraWordList)!.Select(word => word.ToLowerInvariant()))
            if (word.All(letters.Contains) && board.WayOf(word).Count == word.Length && game.Run.Content.FindLine(word) is null)
                yield return $"nobody says \"{word}\"";

        if (board.rows.GroupBy(row => row.word).Any(same => same.Count() > 1))
            yield return "a word stands there twice";

        var box = board.board.Frame!.Box.In(board.board.WorldPlace);
        // Half the stand in world units, measured from the middle of the screen, to compare with
        // the box of the board.
        var (half, preview) = (stand / 2 / Screen.PointsPerUnit, game.Run.Root.Find("SelectedLetters")!);
        // The board may touch the sides, must stay one unit below the upper edge, and may not
        // reach down into the preview of the spelled letters.
        if (box.Min.X < -half.X || box.Max.X > half.X || box.Max.Y > half.Y - 1 || box.Min.Y < preview.Frame!.Box.In(preview.WorldPlace).Max.Y)
            yield return $"the board has no room: {box}";
    }
}
