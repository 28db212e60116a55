/*
 * Runs one half of a sentence on a matching screen. The screen fills it with Show; clicks go back
 * to the screen, which picks halves through SelectQuestion and SelectAnswer. Connect and Free set
 * or clear Partner on both halves together, and OnFrame draws the rope anew from that link. A
 * static event tells the enabled halves that the activity is over, and they then pulse or show
 * result pictures.
 */
using Lumenwise.Game.Media;

namespace Lumenwise.Game.Reading.Tales;

/// <summary>One half: a question, or an answer that plugs into it.</summary>
public sealed class WizardsTaleVariation_V2Button : Component
{
    private const double PulseTime = 0.5;
    private const int Pulses = 6;

    /// <summary>In game seconds.</summary>
    internal const double TimeToCheer = PulseTime * Pulses;

    // In view points: how far the rope hangs down, and how far plug and socket are from the edge.
    private const float Slack = 34;
    private const float Plug = 12;
    private const float Socket = 38;
    private const int RopePieces = 16;

    private static readonly Vector3 small = new(0.94f, 0.94f, 1);
    private static readonly Color wrong = Colours.Of(0xcbc7dcff); // stone

    public bool isQuestion;
    public required Button button;
    public required Label text;

    /// <summary>Reads it aloud.</summary>
    public required Button ear;

    public required Image resultImage;

    /// <summary>Ties a question to the answer that the child has put to it.</summary>
    public Line? rope;

    /// <summary>
    /// Null until Show has run, so Show must come before a click or the end of the activity.
    /// </summary>
    private WizardsTaleVariation_V2 screen = null!;
    private Color defaultColor;

    /// <summary>The record that it shows.</summary>
    public int DataIndex { get; private set; }

    public bool IsSelected { get; private set; }

    /// <summary>The other half that the child has put to it.</summary>
    internal WizardsTaleVariation_V2Button? Partner { get; private set; }

    public bool IsConnected => Partner is not null;

    private static WizardsTaleVariationV2Info Info => WizardsTaleManager.Instance.Screen;

    /// <summary>
    /// Leaves Partner and IsSelected untouched: a joined half that is used again keeps its partner
    /// unless Free is called.
    /// </summary>
    internal void Show(WizardsTaleVariation_V2 screen, int dataIndex, string contentText, Color colour)
    {
        (this.screen, DataIndex, defaultColor, button.colour) = (screen, dataIndex, colour, colour);
        text.text = WizardsTaleManager.Count(contentText);
        resultImage.Object.Shown = false;
    }

    internal void Paint(bool isSelected)
    {
        IsSelected = isSelected;
        // DataIndex counts among the questions here, but among the options for an answer, so true
        // suits a question only.
        button.colour = isSelected ? Info.questionsInfo[DataIndex].selectedColor : defaultColor;
    }

    /// <summary>
    /// Doesn't release earlier partners. Free both halves first, or an old partner would still
    /// point to one of them.
    /// </summary>
    internal void Connect(WizardsTaleVariation_V2Button answer, Color colour)
    {
        (Partner, answer.Partner) = (answer, this);
        answer.button.colour = colour;
        answer.Object.TweenX(answer.Object.Position.X - 10, 0.12).Yoyo(2);
    }

    /// <summary>This one comes first.</summary>
    internal void Beckon()
    {
        Object.CompleteTweens();
        Object.ShakeTurn(4, 0.6, swings: 5);
    }

    /// <summary>Both halves are alone again.</summary>
    internal void Free()
    {
        if (Partner is not { } other)
            return;

        (Partner, other.Partner) = (null, null);
        // Works from either half. Connect coloured only the answer, so only the answer gets its
        // colour back.
        var answer = isQuestion ? other : this;
        answer.button.colour = answer.defaultColor;
    }

    protected override void OnEnabled()
    {
        WizardsTaleVariation_V2.OnActivityComplete += OnActivityCompleted;
        button.Clicked = OnButtonClicked;
        ear.Clicked = () => TextToSpeechManager.Instance.ReadAloud(text.text!);
    }

    protected override void OnDisabled()
    {
        // The event is static and would otherwise go on calling a disabled half.
        WizardsTaleVariation_V2.OnActivityComplete -= OnActivityCompleted;
        (button.Clicked, ear.Clicked) = (null, null);
    }

    protected override void OnFrame()
    {
        if (rope is null)
            return;

        // Emptied before the checks below, so that no old rope stays once the halves are freed or
        // plugged together.
        rope.points.Clear();
        if (Partner is not { } answer || Object.Frame is not { } frame || answer.Object.Frame is not { } other)
            return;

        var start = new Vector2(frame.Box.Max.X - Plug, frame.Box.Middle.Y);
        // The socket is measured in the answer's own space, so it goes out to the world and into
        // this half's space, where start lies.
        var end = Object.WorldPlace.Inward(answer.Object.WorldPlace.Outward(new Vector2(other.Box.Min.X + Socket, other.Box.Middle.Y)));
        if (end.X <= start.X)
            return; // they are plugged together

        rope.colour = Color.Lerp(button.colour, Colours.Ink, 0.2f);
        for (var i = 0; i <= RopePieces; i++)
        {
            var along = (float)i / RopePieces;
            // The sag is a parabola: 0 at both ends, 25.5 at a quarter (4 * 34 * 0.25 * 0.75) and
            // the full 34 in the middle.
            rope.points.Add(Vector2.Lerp(start, end, along) - new Vector2(0, 4 * Slack * along * (1 - along)));
        }
    }

    private void OnButtonClicked()
    {
        screen.Play(Info.sentenceButtonClickAudioClipName);
        if (isQuestion)
            screen.SelectQuestion(this);
        else
            screen.SelectAnswer(this);
    }

    private void OnActivityCompleted(bool isAllCorrectAnswer)
    {
        if (Info.canBypass)
        {
            SetResultImage();
            return;
        }

        screen.Play(Info.sentenceButtonAnimationAudioClipName);
        // The result counts for the whole screen: one mistake turns rightly joined halves to stone
        // too.
        if (!isAllCorrectAnswer)
            button.colour = wrong;
        Object.Scale = small;
        Object.TweenScale(Vector3.One, PulseTime).Yoyo(Pulses).Then(() => Object.Scale = Vector3.One);
    }

    // The right answer is always shown, a wrong one only if it was chosen.
    private void SetResultImage()
    {
        var isRight = !isQuestion && Info.optionsInfo[DataIndex].isCorrectOption;
        resultImage.art = isRight ? screen.correctOptionSprite : screen.incorrectOptionSprite;
        // A question never shows a picture. For an answer, Partner matters only if the option is a
        // wrong one.
        resultImage.Object.Shown = isRight || !isQuestion && IsConnected;
    }
}
