/*
 * Runs one question from the opening of a door to the verdict. EnableOptionsPanel resets the state
 * and calls Ask, which either fills the panel with shuffled answers or hands a sentence to
 * FractureSpell. A picked answer is locked in by CheckForCorrectAnswers; after a short wait
 * TakeAnswer records it, and a right one leads on to CorrectAnswerEntered, while a wrong one leads
 * to the same question again or to GetHelp. The steps share currentChamberButton, and
 * answerPopulated tells whether a question is open.
 */
using System.Text.RegularExpressions;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;
using Lumenwise.Game.SpellLearning.Fracture;

namespace Lumenwise.Game.SpellLearning.Quiz;

// A door asks, and the child answers.
public sealed partial class QuizPanel
{
    // In game seconds.
    private const double TimeToCheck = 0.5;
    private const double TimeToCheer = 1.5;
    private const double TimeToLook = 0.25;
    private const double TimeToShake = 0.5;
    private const double TimeToTryAgain = 2;
    private const double MoveTime = 0.4;

    // Of a hundred wrong answers; the others bring Duru.
    private const int WithoutDuru = 60;

    private const float SlowestResponse = 10000;
    private const int MostRepeats = 15;

    /// <summary>The door's picture and what it asks.</summary>
    public required GameObject questionPanel;

    public required Image questionPicture;
    public required LessonCaption questionText;

    /// <summary>Dozu and the knight. They make room for a long sentence.</summary>
    public required GameObject friends;

    /// <summary>Carries the answers.</summary>
    public required GameObject optionsPanel;

    public string optionPrefab = "lesson/option";

    /// <summary>Where the door stands while it asks.</summary>
    public Vector2 askingPlace;

    /// <summary>Beside a sentence to build its picture is all that tells what is wanted: there it is larger.</summary>
    public Vector2 askingPlaceForSentence;

    public float askingScaleForSentence = 1;

    /// <summary>Duru stands beside the answers, or looks over the tray of a sentence.</summary>
    public Vector2 duruPlace;

    public Vector2 duruPlaceForSentence;

    private ChamberObject? currentChamberButton;
    private float activityStartTimer;
    /// <summary>
    /// True while a question waits for its answer. LockQuestion clears it, and both the lamp and
    /// the second half of ReadQuestion look at it before they act.
    /// </summary>
    private bool answerPopulated;
    private int correctResponseDataIndex;
    private string correctAnswerText = "";
    /// <summary>
    /// Counts wrong answers; a right one or GetHelp sets it back to 0.
    /// </summary>
    private int numberOfTimesPlayerisStuck;
    private bool responseRecieved;
    private bool tookTooLongToAnswer;

    /// <summary>
    /// Follows SpellContentIndex, so EnableOptionsPanel has to set that from the door before
    /// anything here reads the question.
    /// </summary>
    private SpellLearningContents Element => Spell.spellContents[Lesson.SpellContentIndex];

    /// <summary>The door opens and asks.</summary>
    public void EnableOptionsPanel(ChamberObject chamber)
    {
        Play(chamberButtonSFX);
        HideAnswer();
        chamberText.Text = "";
        (responseRecieved, energyColllected, currentChamberButton, Lesson.SpellContentIndex) = (false, 0, chamber, (int)chamber.ButtonType);
        // When the question is asked again the door already stands on this panel and is not moved
        // a second time.
        if (chamber.Object.Parent != buttonsPanel)
        {
            chamber.Object.MoveTo(buttonsPanel);
            chamber.Object.TweenPosition(new Vector3(askingPlace, 0), MoveTime);
        }

        // Also stops a mark that is still waiting to appear, which would otherwise show up over
        // the new question.
        chamber.ClearFeedback();
        Lesson.Test?.testName = Element.elementName;
        Rest();
        doors.Shown = false;
        Ask();
        // Starts anew with each asking, so the time limit counts from the latest one and not from
        // the first try.
        activityStartTimer = Metrics.Instance.Now;
        answerPopulated = dozuTheSealButton.isInteractive = true;
    }

    /// <summary>Judges an answer, whoever gives it.</summary>
    public void CheckForCorrectAnswers(bool textObject)
    {
        // Locked before the wait in CheckAnswer, or a second tap in that half second would be
        // judged as well.
        LockQuestion();
        Start(CheckAnswer(textObject));
    }

    /// <summary>An answer is right. From now on nobody takes it from the child, however long it is cheered.</summary>
    internal void Accept()
    {
        LockQuestion();
        // Each call adds one, so it belongs to a right answer once. CheckForCorrectAnswers does
        // not add it, which is why Pick calls both.
        spellContentButtonIndex++;
    }

    private IEnumerable<OptionsObjectData> Options => optionsPanel.Children.Select(option => option.Get<OptionsObjectData>()!);

    private void Ask()
    {
        // The details of the spell decide the kind of question: with FollowV1 there are answers to
        // pick, without it a sentence to build.
        if (!Spell.FractureDetails.FollowV1)
        {
            AskForSentence();
            return;
        }

        questionPanel.Shown = optionsPanel.Shown = true;
        Start(Lesson.MediaLoader.LoadSprite(new SpriteLoaderInfo { spriteName = Element.buttonSprite }, questionPicture));
        questionText.Text = Element.elementName;
        Start(ReadQuestion());
        optionsPanel.Fill(Run.Content.Template(optionPrefab)!, MakeOptions(), (copy, answer) =>
        {
            // The option copies OptionsText to its label, and shows its ear only if Heard is set,
            // on its first frame; both are therefore given while it is being made.
            var option = copy.Get<OptionsObjectData>()!;
            (option.OptionsText, option.Response, option.Picked, option.Heard) = (SpellLearningTemplateUI.Count(answer.Text), answer.Response, Pick, ReadAloud);
            Metrics.CountEar();
        });
    }

    /// <summary>In place of answers there is a sentence to build.</summary>
    private void AskForSentence()
    {
        friends.Shown = false;
        var door = currentChamberButton!.Object;
        // EnableOptionsPanel may just have sent the door to askingPlace; that move has to stop
        // before this one begins.
        door.StopTweens();
        door.TweenPosition(new Vector3(askingPlaceForSentence, 0), MoveTime);
        door.TweenScale(new Vector3(askingScaleForSentence, askingScaleForSentence, 1), MoveTime);
        (correctResponseDataIndex, correctAnswerText) = (0, OnOneLine(Element.correctResponses[0]));
        chamberText.Text = Element.elementName;
        Lesson.Voice.Read(Element.elementName);
        Lesson.Test?.IsBuilt = true;

        var puzzle = FractureSpell.Instance;
        (puzzle.Details, puzzle.Word, puzzle.SentanceReadOutVo) = (Spell.FractureDetails, Spell.ShortWord, Element.SentanceReadOutVo);
        (puzzle.PreformChunk, puzzle.ChangeSeperator) = (Element.PreformTexts, Element.AstricSeprator);
        // Tags go first, because a space before a closing tag only then stands at the end: "The
        // cat <color=red>sat </color>" becomes "The cat sat".
        puzzle.Sentance = ColourTag().Replace(Element.correctResponses[0], "").TrimEnd(' ');
        // Only then are the chunks replaced. All spaces go and empty pieces are dropped, so "big
        // cat, sat," gives "bigcat" and "sat".
        if (puzzle.ResetFracture)
            puzzle.FractureChunk = [.. Element.FractureChunk.Replace(" ", "").Split(',', StringSplitOptions.RemoveEmptyEntries)];
        SpellLearningFlowManager.Instance.OpenSentance();
    }

    /// <summary>
    /// Matches an opening tag with whatever it carries, and the closing one; other tags such as
    /// "&lt;br&gt;" stay.
    /// </summary>
    [GeneratedRegex("</?color[^>]*>")]
    private static partial Regex ColourTag();

    /// <summary>Whoever looks for the word itself hears it, too.</summary>
    private IEnumerator<Wait> ReadQuestion()
    {
        Lesson.Voice.Read(Element.elementName);
        Lesson.Voice.Told = () => Start(ReadQuestion());
        if (!Element.correctResponses.Contains(Spell.spellName))
            yield break;

        yield return Wait.Until(() => !Lesson.Voice.IsBusy);
        // The child may have answered while the question was being read; then the word is left
        // unsaid.
        if (answerPopulated)
            Lesson.Voice.SayWord(Spell.spellName);
    }

    private void Pick(OptionsObjectData option)
    {
        // Judge and CheckAnswer both wait TimeToCheck, so the answer changes its look at about the
        // moment the verdict is taken.
        Start(Judge(option));
        var isRight = option.Response == ResponseType.Correct;
        if (isRight)
            Accept();
        CheckForCorrectAnswers(isRight);
    }

    private static void ReadAloud(OptionsObjectData option)
    {
        Lesson.Test?.IsHeard = true;
        Lesson.Voice.ReadAnswer(option.OptionsText);
    }

    /// <summary>One that is right among wrong ones, each of them once.</summary>
    private (string Text, ResponseType Response)[] MakeOptions()
    {
        correctResponseDataIndex = Run.Random.Next(Element.correctResponses.Count);
        var right = Element.correctResponses[correctResponseDataIndex];
        correctAnswerText = OnOneLine(right);
        // With "a" and "b" right and "b", "c", "c", "d" listed as wrong, "c" and "d" remain. If
        // fewer remain than are wanted, there are simply fewer answers.
        var wrong = Element.inCorrectResponses.Distinct().Except(Element.correctResponses).ToArray();
        // Shuffled before some are taken, so that the wrong ones vary; the second shuffle keeps
        // the right one from standing first each time.
        Run.Random.Shuffle(wrong);
        (string, ResponseType)[] options = [(right, ResponseType.Correct), .. wrong.Take(incorrectNumberOfOptions).Select(text => (text, ResponseType.InCorrect))];
        Run.Random.Shuffle(options);
        return options;
    }

    /// <summary>
    /// A break beside a space would leave two: "big&lt;br&gt; cat" becomes "big  cat" and then "big
    /// cat".
    /// </summary>
    private static string OnOneLine(string text) => text.Replace("<br>", " ").Replace("  ", " ");

    // From now on neither an answer nor the lamp can be tapped.
    private void LockQuestion()
    {
        answerPopulated = dozuTheSealButton.isInteractive = false;
        foreach (var option in Options)
            option.optionButton.isInteractive = false;
    }

    /// <summary>
    /// Clears away both kinds of question, so the caller need not know which one was open.
    /// currentChamberButton stays, which lets BackToActivity ask it again.
    /// </summary>
    private void HideQuestion()
    {
        optionsPanel.Clear();
        questionPanel.Shown = optionsPanel.Shown = false;
        questionText.Text = chamberText.Text = "";
        friends.Shown = true;
        SpellLearningFlowManager.Instance.Close();
    }

    private IEnumerator<Wait> Judge(OptionsObjectData option)
    {
        yield return Wait.Seconds(TimeToCheck);
        option.Judge();
    }

    private IEnumerator<Wait> CheckAnswer(bool isRight)
    {
        yield return Wait.Seconds(TimeToCheck);
        TakeAnswer(isRight);
        Start(isRight ? CorrectlyAnswered() : InCorrectlyAnswered());
    }

    private void TakeAnswer(bool isRight)
    {
        // Counts right and wrong answers alike, and before Score, which limits and rates the
        // number.
        Lesson.Test?.numberOfRepeats += 1;
        responseRecieved = true;
        currentChamberButton?.SetFeedback(isRight);
        Play(isRight ? postiveSoundEffect : negativeSoundEffect);
        Lesson.Tell(isRight ? "CorrectAnswer" : "IncorrectAnswer");
        Lesson.Voice.Remark(Run.Random.Pick(isRight ? dozuTheSealPositiveSFX : dozuTheSealNegativeSFX), TimeToLook, dozuTheSealAnimator);
        if (isRight)
            Score();
    }

    private IEnumerator<Wait> CorrectlyAnswered()
    {
        numberOfTimesPlayerisStuck = 0;
        Pose(Friends.Pleased);
        yield return Wait.Seconds(TimeToCheer);
        tookTooLongToAnswer = Metrics.Instance.Now > activityStartTimer + Lesson.timeLimitToAnswer;
        yield return Wait.Seconds(TimeToLook);
        CorrectAnswerEntered();
    }

    private IEnumerator<Wait> InCorrectlyAnswered()
    {
        numberOfTimesPlayerisStuck++;
        yield return Wait.Seconds(TimeToShake);
        Pose(Friends.Puzzled);
        // Next gives 0 to 99, so 60 to 99 bring Duru: 40 wrong answers in a hundred.
        var comesDuru = Run.Random.Next(100) >= WithoutDuru;
        yield return Wait.Seconds(TimeToTryAgain);
        if (comesDuru)
        {
            duruAnimator.Object.Position = new Vector3(Spell.FractureDetails.FollowV1 ? duruPlace : duruPlaceForSentence, 0);
            duruAnimator.Object.Shown = true;
            duruAnimator.Play(Friends.StateOf($"Duru_Pose{Run.Random.Next(Friends.Poses)}"), anew: true);
            // There is nothing to pick from an empty list, so Duru then comes without a sound.
            if (duruSoundEffect.Count > 0)
                Play(Run.Random.Pick(duruSoundEffect));
            yield return Wait.Seconds(TimeToTryAgain);
            duruAnimator.Object.Shown = false;
        }

        // With a limit of 3, the first two wrong answers bring the question back, its answers
        // drawn anew, and the third calls GetHelp.
        if (numberOfTimesPlayerisStuck < Lesson.numberOfTimesPlayerCanBeStuck)
            EnableOptionsPanel(currentChamberButton!);
        else
            GetHelp();
    }

    private void Score()
    {
        var metrics = Metrics.Instance;
        metrics.EndTime = metrics.Now;
        if (Lesson.Test is { } test)
        {
            // After an interruption the time spent before it is added: 4 before and 3 since
            // StartTime count as 7. Both fields are cleared below, so that the next answer does
            // not carry them along.
            var seconds = metrics.EndTime - metrics.StartTime + (metrics.isTimeInterrupt ? metrics.BeforeInterruptTime : 0);
            test.numberOfRepeats = Math.Min(test.numberOfRepeats, MostRepeats);
            test.Rate(Math.Min(seconds, SlowestResponse));
        }

        (metrics.BeforeInterruptTime, metrics.isTimeInterrupt) = (0, false);
    }
}
