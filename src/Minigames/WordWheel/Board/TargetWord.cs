/*
 * Holds a word with its cells and opens them one by one when ShowWord is called, paying for coins
 * on the way and ending with stars.
 */
namespace Lumenwise.Minigames.WordWheel.Board;

/// <summary>A word of the board: a row of cells, hidden until it is found.</summary>
public sealed class TargetWord : Component
{
    private const double EachLetter = 0.12; // game seconds

    public string word = "";
    public bool wordSolved;

    public List<Animator> Cells { get; } = [];

    public void ShowWord()
    {
        // Set before the cells open, so hints and the helping hand skip this word at once.
        wordSolved = true;
        Start(Reveal());
    }

    /// <summary>It has been found before.</summary>
    internal void Nod() => Object.Get<Animator>()!.Play("Nod", anew: true);

    private IEnumerator<Wait> Reveal()
    {
        var game = GameplayManager.gameplayManager;
        foreach (var cell in Cells)
        {
            // Each look has its own way to open; the last case serves cells with a coin.
            cell.Play(cell.State switch { "Empty" => "Solved", "Hinted" => "HintedSolved", _ => "BonusLetterSolved" });
            if (game.bonusLetters.Contains(cell))
            {
                GlobalVariables.globalVariables.AddCoins(1);
                GameplayManager.Play(sounds => sounds.bonuscoin);
            }

            yield return Wait.Seconds(EachLetter);
        }

        // The stars are shared by all rows, so they are moved here first.
        game.wordStars.Object.WorldPosition = Object.WorldPosition;
        game.wordStars.Play();
    }
}
