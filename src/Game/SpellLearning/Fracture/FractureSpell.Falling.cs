/*
 * Makes letters lie mirrored or turned, so that the child has something to mend. TryFissure starts
 * StartFissure for a single word, which wobbles it, waits and calls Fell; FissureSentance picks a
 * piece from the tray and calls Fell at once. Fell renames the piece and passes its letters to
 * FissureWord, which draws until a letter no longer stands. CharactersConditions limits what can
 * be drawn.
 */
using Lumenwise.Game.SpellLearning.Pages;

namespace Lumenwise.Game.SpellLearning.Fracture;

// How letters fall over.
public sealed partial class FractureSpell
{
    private const float AgainChance = 0.7f;
    private const float FirstTurn = 90;

    // In game seconds.
    private const double WobbleTime = 0.4;
    private const int Wobbles = 6;

    /// <summary>Lets the word fall, if it can.</summary>
    public void TryFissure()
    {
        // Null if Word was empty, as TryFractureLetter then makes no tile. A hint ends here, too,
        // and lets the same word fall again.
        var word = GridForLetter.Children.Select(child => child.Get<ButtonPositionAdjuster>()).FirstOrDefault();
        if (word is not null && Details.CanSpellFracture && word.Letters.Any(CanFall))
            Start(StartFissure(word));
        else
            FinishWord(); // nothing to mend: well done
    }

    /// <summary>A piece of the sentence begins to wobble, and falls.</summary>
    public void FissureSentance()
    {
        if (FindPieceToFall() is { } piece && Details.CanSentanceFracture)
            Fell(piece);
    }

    /// <summary>The piece that falls next: the last one that may, of those that the child has put down. None if it has put none.</summary>
    public ButtonPositionAdjuster? FindPieceToFall()
    {
        var placed = Slots.Select(PieceIn).OfType<ButtonPositionAdjuster>().Where(piece => piece.Clickable).ToArray();
        // The name goes before the list, the list before chance. With "the", "cat" and "sat" put
        // down and only "cat" in FractureChunk, "cat" falls, unless one of them is named Chosen.
        return placed.LastOrDefault(piece => piece.Object.Name == ButtonPositionAdjuster.Chosen)
            ?? placed.LastOrDefault(piece => FractureChunk.Contains(WithoutBlanks(piece.Content)))
            ?? (placed.Length == 0 ? null : Run.Random.Pick(placed));
    }

    /// <summary>Whatever chance says, it doesn't look right afterwards.</summary>
    public void FissureWord(FractureLetter piece)
    {
        if (!CanFall(piece))
            return;

        Play(Details.FracturingSound ?? FracturingSound);
        var (codes, step) = RuleOf(piece) is { } rule ? (rule.Scale, rule.Rotation) : ([0, 1, 2], StepOf(piece));
        // Flip and TurnTo set a state and don't add to the last one, so only the final mirroring
        // and turn count. Once the letter lies, three rounds in ten end the loop.
        do
        {
            if (Run.Random.Next(2) == 0)
                Mirror();
            if (Run.Random.Next(2) == 0)
                Turn();
            if (piece.IsUpright && codes.Count > 0)
                Mirror();
            else if (piece.IsUpright)
                Turn();
        }
        while (piece.IsUpright || Run.Random.NextSingle() < AgainChance);

        void Mirror()
        {
            if (codes.Count > 0)
                piece.Flip(Run.Random.Pick(codes) switch { 0 => new(1, -1), 1 => new(-1, -1), 2 => new(-1, 1), _ => Vector2.One });
        }

        void Turn()
        {
            // A step of 90 gives 90, 180 or 270, a step of 180 only 180: the upper end is never
            // drawn.
            if (step > 0)
                piece.TurnTo(Run.Random.Next(1, Math.Max(2, (int)(360 / step))) * step);
        }
    }

    internal bool CanFall(FractureLetter piece) => RuleOf(piece) is not { IsFast: true };

    private static string WithoutBlanks(string text) => text.Replace(" ", "");

    private LetterFractureCondition? RuleOf(FractureLetter piece) => CharactersConditions.Find(rule => rule.Character == piece.Text);

    private IEnumerator<Wait> StartFissure(ButtonPositionAdjuster word)
    {
        if (Details.WholeWordFracture)
            CountHint();
        word.group.TweenOpacity(0.3f, WobbleTime).Yoyo(Wobbles);
        word.Object.ShakeTurn(2, TimerForPreFracture, swings: 8, fades: false);
        Lesson.Voice.Remark(Details.AudioVo_SpellFracture);
        yield return Wait.Seconds(TimerForPreFracture);
        Fell(word);
        ShowHelp(true);
        SpellLearningInteractionUI.Instance.TellThatItFell();
        yield return Wait.Until(() => !Lesson.Voice.IsBusy);
        // While the voice spoke, the child may have mended the word or asked for a hint.
        if (word.HasFallen && !IsHintRunning)
            SpellLearningInteractionUI.Instance.AskToMend();
    }

    // The letter to tap. What can be done with it stands below it then.
    private (GameObject From, GameObject? To)? FindFallen(ButtonPositionAdjuster piece) =>
        !IsLocked && !wordObject.Exists() && piece.HasFallen && Array.Find(piece.Letters, letter => !letter.IsUpright) is { } fallen ? (fallen.Object, null) : null;

    private void Fell(ButtonPositionAdjuster piece)
    {
        piece.Object.Name = Details.WholeWordFracture && FractureWord ? ButtonPositionAdjuster.WordFell : ButtonPositionAdjuster.LettersFell;
        foreach (var letter in piece.Letters)
        {
            FissureWord(letter);
            // Has to follow FissureWord: the tile is chosen by IsUpright, which changes at once,
            // before the tween ends.
            letter.Look(isPicked: false);
        }

        piece.Look();
        piece.Object.Shake(new Vector2(10, 6), 0.4);
        hand.Watch(() => FindFallen(piece), atOnce: false);
        // This widens the piece by 18 for each letter, 90 for five, and PutBack takes the same off
        // again.
        if (FractureSentance)
            LiftOut(piece);
    }
}
