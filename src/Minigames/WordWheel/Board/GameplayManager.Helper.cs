namespace Lumenwise.Minigames.WordWheel.Board;

// Who can't read yet sees how it goes, and whoever finds no more words sees what helps.
public sealed partial class GameplayManager
{
    /// <summary>Longer words take longer to find. In game seconds.</summary>
    private const double ThinkingTime = 30;

    /// <summary>The lamp is so low that the hand has to come from the side. In degrees.</summary>
    private const float FromSide = 110;

    // In this visit: the stars may be those of another child.
    private static readonly PerVisit<bool> hasSpelled = new();

    public required HelpingHand helper;
    public required GameObject hintButton;

    /// <summary>The child has found a word.</summary>
    internal static void KnowsHow() => hasSpelled.Value = true;

    /// <summary>In the first dish a hand spells a word that is still hidden, later only until the child has found one: at once for whoever has never played. Then it points to the lamp.</summary>
    internal void ShowWay()
    {
        if (!hasSpelled.Value || (LevelsParser.selectedPack, LevelsParser.selectedWorld) == (0, 0))
            helper.Watch(FindWord, atOnce: GlobalVariables.stars == 0);
        else
            helper.Watch(FindHelp, atOnce: false, ThinkingTime);
    }

    /// <summary>The letters of a word on the wheel, one after the other.</summary>
    public List<GameObject> WayOf(string word)
    {
        List<GameObject> way = [];
        foreach (var letter in word)
            if (wheel.Find(offered => offered.letter == $"{letter}" && !way.Contains(offered.Object)) is { } next)
                way.Add(next.Object);
        return way;
    }

    // The lamp, or a word for whoever can't pay for its light.
    private List<GameObject>? FindHelp()
    {
        var isLit = !gameFinished && GlobalVariables.coins >= GlobalVariables.hintCost && FindHidden().Count > 0;
        helper.hand.Turn = isLit ? FromSide : 0;
        return isLit ? [hintButton] : FindWord();
    }

    // The shortest that is left.
    private List<GameObject>? FindWord() => !gameFinished && rows.Where(row => !row.wordSolved).MinBy(row => row.word.Length) is { } row ? WayOf(row.word) : null;
}
