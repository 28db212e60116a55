using Lumenwise.Minigames.WordWheel.Board;
using Lumenwise.Minigames.WordWheel.Letters;
using Lumenwise.Minigames.WordWheel.Progress;

namespace Lumenwise.Tests.Minigames;

/// <summary>The word wheel as it is shipped, with somebody who spells on it.</summary>
internal sealed class WheelGame : PlayedGame
{
    private readonly Random chance = new(1);

    /// <summary>Begins with the soup that gets hot.</summary>
    /// <param name="reached">What this device remembers.</param>
    /// <param name="levels">Levels of the test's own, in one dish; those of the game if there are none.</param>
    /// <param name="framesASecond">As many as a device paints.</param>
    /// <param name="dataFolder">Where the player's own files are. Without one nothing is written.</param>
    public WheelGame(Dictionary<string, int>? reached = null, string levels = "", double framesASecond = 60, string dataFolder = "")
        : base("word-wheel", "Splash", framesASecond, MinigamesVersion.Version1, () => Remember(reached ?? []), levels == "" ? [] : [("levels/WordSearch.xml", $"""<xml><category name="Kitchen"><world title="Dish" maxletters="4">{levels}</world></category></xml>""")], dataFolder)
    {
    }

    public GameplayManager Board => Run.Newest<GameplayManager>()!;
    public FingerControls Finger => Run.Newest<FingerControls>()!;
    public LevelsParser Levels => Run.Newest<LevelsParser>()!;
    public string Preview => Run.Get<Animator>("SelectedLetters").State;

    /// <summary>What is spelled above the wheel.</summary>
    public string Spelled => string.Concat(Run.Root.Find("SelectedLettersHolder")!.Children.Where(tile => tile.Shown).Select(tile => tile.Name));

    public bool IsReady => Ask(() => !GameplayManager.gameFinished);

    public static string Level(string letters, string words, string solved = "", string later = "") =>
        $"""<level bonus="{(later == "" ? "no" : "yes")}"><letters>{letters}</letters><words>{words}</words><additional_words></additional_words><solved_words>{solved}</solved_words><additional_letters>{later}</additional_letters></level>""";

    /// <summary>Goes into this level, and waits until a finger can begin.</summary>
    public WheelGame Begin(int pack = 0, int world = 0, int level = 0)
    {
        Run.Do(() => LevelsParser.Selected = (pack, world, level));
        Run.Open("Level");
        Wait(0.1);
        Until(() => IsReady);
        return this;
    }

    /// <summary>One stroke over these letters, and the finger is lifted.</summary>
    /// <param name="moves">So many places between two letters are noticed.</param>
    /// <param name="miss">So far from the middle of a letter the finger can be, in view points.</param>
    public void Spell(string word, int moves = 1, float miss = 0)
    {
        Draw(word, moves, miss);
        Lift();
    }

    /// <summary>The same, and the finger stays there. Who goes back names a letter twice.</summary>
    public void Draw(string word, int moves = 1, float miss = 0)
    {
        List<OfferedLetter> way = [];
        foreach (var letter in word)
            way.Add(Board.wheel.Find(offered => offered.letter == $"{letter}" && (way.Count < 2 || offered != way[^1]) && !way.Contains(offered)) ?? Board.wheel.Find(offered => offered.letter == $"{letter}")!);

        var places = way.ConvertAll(letter => PlaceOf(letter) + Astray());
        Run.Take(new PressEvent(0, places[0]));
        Wait(0.02);
        for (var i = 1; i < places.Count; i++)
        {
            var bend = Astray() / 2;
            for (var k = 1; k <= moves; k++)
            {
                Run.Take(new MoveEvent(0, Vector2.Lerp(places[i - 1], places[i], k / (float)moves) + bend * MathF.Sin(MathF.PI * k / moves)));
                if (moves > 1)
                    Wait(0.02);
            }
        }

        Wait(0.02);

        Vector2 Astray() => Vector2.Transform(new Vector2(miss * MathF.Sqrt(chance.NextSingle()), 0), Matrix.CreateRotationZ(chance.NextSingle() * MathF.Tau));
    }

    public void Lift()
    {
        Run.Take(new ReleaseEvent(0, Run.Input.Pointer));
        Wait(0.05);
    }

    public T Ask<T>(Func<T> question)
    {
        var answer = default(T)!;
        Run.Do(() => answer = question());
        return answer;
    }

    private static void Remember(Dictionary<string, int> reached)
    {
        foreach (var (key, value) in reached)
            Run.Current.Preferences.Set(key, value);
    }

    private Vector2 PlaceOf(OfferedLetter letter) => letter.Object.Canvas!.ToView(letter.Middle);
}
