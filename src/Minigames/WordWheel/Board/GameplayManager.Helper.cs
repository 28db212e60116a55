namespace Lumenwise.Minigames.WordWheel.Board;

// Who can't read yet sees how it goes.
public sealed partial class GameplayManager
{
    public required HelpingHand helper;

    /// <summary>In the first dish a hand spells a word that is still hidden: at once for whoever has never played.</summary>
    internal void ShowFirstWay()
    {
        if ((LevelsParser.selectedPack, LevelsParser.selectedWorld) == (0, 0))
            helper.Watch(() => gameFinished || rows.Find(row => !row.wordSolved) is not { } row ? [] : WayOf(row.word), atOnce: GlobalVariables.stars == 0);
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
}
