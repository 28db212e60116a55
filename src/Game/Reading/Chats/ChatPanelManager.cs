using Lumenwise.Game.Avatar;
using Lumenwise.Game.Media;
using Lumenwise.Game.Reading.Casters;

namespace Lumenwise.Game.Reading.Chats;

/// <summary>A page of a chat. A blank that is touched offers its words; the way on is open when all of them are right.</summary>
public sealed class ChatPanelManager : Component
{
    // How wide a blank is, and the room on both sides of a word. They never part at the end of a line.
    private const string Gap = "_____";
    private const string Room = "\u00a0";

    /// <summary>Of the card around a word, in letter sizes.</summary>
    private const float CardHeight = 1.42f;

    private const float ArrowBelow = 44;

    // In seconds.
    private const double TimeOfMessage = 3;
    private const double TimeToRejoice = 1.4;

    public required Label displayText;

    /// <summary>Reads the page aloud.</summary>
    public required TextToSpeechButton ear;

    /// <summary>Carries a card for each blank, under the text.</summary>
    public required GameObject blanks;

    public required GameObject blankButton;
    public required Art blankRest;
    public required Art blankNow;
    public required Art blankFilled;
    public required Art blankRight;
    public required Art blankWrong;

    /// <summary>Points from the blank to its words.</summary>
    public required GameObject smallArrow;

    public required GameObject optionPanel;
    public required GameObject optionButton;
    public required Button leftArrowButton;
    public required Button rightArrowButton;
    public required GameObject incorrectDisplayPanel;
    public required Label incorrectDisplayText;

    /// <summary>The child's own face, or another picture in its place.</summary>
    public required AvatarPortrait face;

    public required Image leftImage;

    /// <summary>Where the friend stands.</summary>
    public required GameObject friendPlace;

    /// <summary>Where he is ticklish.</summary>
    public required GameObject friendTickle;

    /// <summary>Holds the page's pictures.</summary>
    public required GameObject pictures;

    /// <summary>Where these are in a tunnel: what walks and stands there is seen between them.</summary>
    public List<TunnelPlace> inTunnel = [];

    /// <summary>The child's face when the page is right.</summary>
    public int gladEmote = 1;

    public Clip? optionSFX;
    public Clip? rightSFX;
    public Clip? wrongSFX;

    private readonly PageTurn turn = new();
    private readonly List<Button> cards = [];
    private string?[] answers = [];
    private List<string> rightWords = [];
    private int linkIndex = -1;

    private static ComplexChatSystemManager Chat => ComplexChatSystemManager.Instance;

    private PanelInfo Page { get; set; } = null!;
    private Animator? Friend => friendPlace.FindBelow<Animator>();

    /// <summary>Puts the word into the blank that was touched.</summary>
    public void OnClickOption(string word)
    {
        if (answers[linkIndex] is { } other && other != word)
            Chat.NoteHeard(); // each word says what it is: he has listened to several
        answers[linkIndex] = word;
        incorrectDisplayPanel.Shown = false; // it was about the word before
        Run.Sound.Play(optionSFX);
        Run.Sound.Play(Run.Content.FindLine(word), SoundKind.Word);
        Choose(Array.FindIndex(answers, answer => answer is null));
        if (linkIndex < 0)
            rightArrowButton.Object.Pulse();
    }

    public void MoveToNextPage()
    {
        Chat.Tunnel?.WalkAnimation();
        ComplexChatSystemManager.Count(ear.text);
        if (!Page.HasBlanks || Chat.IsAlreadyAnswered)
        {
            Chat.MoveOn();
            return;
        }

        Chat.CountTry();
        if (answers.SequenceEqual(rightWords))
            Start(Rejoice());
        else
            Refuse();
    }

    protected override void OnCreated()
    {
        Page = Chat.Page;
        rightWords = Page.Blanks;
        answers = Chat.IsAlreadyAnswered ? Chat.Answers : new string?[rightWords.Count];
        face.Object.Shown = Page.isLeftImagePlayer;
        leftImage.art = Page.isLeftImagePlayer ? null : Page.leftImage;
        Pull(Page.emoteIndex);
        Page.friend.Copy(friendPlace, Vector3.Zero);
        Vignette.ShowAll(Page.pictures, pictures);
        incorrectDisplayPanel.Shown = false;
        leftArrowButton.Object.Shown = Chat.PanelIndex > 0;
        if (!Chat.IsInTunnel)
            return;

        inTunnel.ForEach(place => place.thing.Position = new Vector3(place.at, 0));
        friendPlace.Shown = friendTickle.Shown = Chat.Tunnel is not { HasCompany: true };
    }

    protected override void OnEnabled()
    {
        (leftArrowButton.Clicked, rightArrowButton.Clicked) = (turn.Then(Chat.MoveBack), turn.Then(MoveToNextPage));
        turn.Begin();
        TextToSpeechManager.OnCompleteTextToSpeech += FallSilent;
    }

    protected override void OnDisabled()
    {
        (leftArrowButton.Clicked, rightArrowButton.Clicked) = (null, null);
        TextToSpeechManager.OnCompleteTextToSpeech -= FallSilent;
    }

    protected override void OnFirstFrame()
    {
        for (var i = 0; i < rightWords.Count; i++)
        {
            var (card, number) = (blankButton.Copy(blanks).Get<Button>()!, i);
            card.Clicked = () => Choose(number);
            card.isInteractive = !Chat.IsAlreadyAnswered;
            cards.Add(card);
        }

        Choose(Chat.IsAlreadyAnswered ? -1 : 0);
    }

    // Whoever reads moves his mouth.
    protected override void OnFrame()
    {
        if (TextToSpeechManager.Instance.IsReading && Friend is { State: "idle" } friend)
            friend.Play("talk");
    }

    // The child pulls a face.
    private void Pull(int emote)
    {
        if (Page.isLeftImagePlayer)
            face.Draw(AvatarManager.AvatarData[0], emote, eyeID: AvatarManager.AvatarData[0].eyeBrowID == 0 ? 0 : 1);
    }

    private void FallSilent()
    {
        if (Friend is { State: "talk" } friend)
            friend.Play("idle");
    }

    /// <summary>Offers the words for a blank; for none there is nothing to choose.</summary>
    private void Choose(int blank)
    {
        linkIndex = rightWords.Count > 0 ? blank : -1;
        ShowText();
        smallArrow.Shown = linkIndex >= 0;
        if (linkIndex < 0)
        {
            optionPanel.Clear();
            return;
        }

        var place = cards[linkIndex].Object.Position;
        smallArrow.Position = place with { Y = place.Y - ArrowBelow };
        optionPanel.Fill(optionButton, Page.optionList[linkIndex].options, (copy, option) =>
        {
            var button = copy.Get<SpellCasterAnswerOption>()!;
            (button.Answertext, button.Displaytext) = (option.text, option.text);
            button.Choose(answers[linkIndex] == option.text);
            button.Picked = picked => OnClickOption(picked.Displaytext);
        });
    }

    private void ShowText()
    {
        displayText.text = Page.Fill(answers, (_, answer) => $"{Room}{answer ?? $"<color=#00000000>{Gap}</color>"}{Room}");
        ear.text = Array.Exists(answers, answer => answer is not null)
            ? $"{Page.Fill(answers, (_, answer) => answer is null ? "__" : $"<u>{answer}</u>")} "
            : Page.displayText;
        for (var i = 0; i < cards.Count; i++)
        {
            Box? place = null;
            foreach (var letter in displayText.Layout.Letters)
                if (letter.Link == i)
                    place = place?.With(letter.Box) ?? letter.Box;
            if (place is not { } box)
                continue;

            var card = cards[i];
            card.Object.Position = new Vector3(box.Middle, 0);
            card.Object.Frame!.Size = new Vector2(box.Size.X, displayText.size * CardHeight);
            card.art = Chat.IsAlreadyAnswered ? blankRight : i == linkIndex ? blankNow : answers[i] is null ? blankRest : blankFilled;
        }
    }

    private IEnumerator<Wait> Rejoice()
    {
        Chat.Complete(answers);
        Choose(-1);
        incorrectDisplayPanel.Shown = false;
        rightArrowButton.isInteractive = leftArrowButton.isInteractive = false;
        Run.Sound.Play(rightSFX);
        foreach (var card in cards)
        {
            card.isInteractive = false;
            card.off = blankRight;
            card.Object.Burst("effect/stars");
        }

        Friend?.Play("hop", anew: true);
        Pull(gladEmote);
        foreach (var picture in pictures.FindAll<PagePicture>())
            picture.PlayAbout();
        yield return Wait.Seconds(TimeToRejoice);
        Chat.MoveOn();
    }

    private void Refuse()
    {
        var wrong = Enumerable.Range(0, answers.Length).First(i => answers[i] != rightWords[i]);
        Friend?.Play("surprised", anew: true);
        Run.Sound.Play(wrongSFX);
        Choose(wrong);
        cards[wrong].art = blankWrong;
        cards[wrong].Object.Shake(new Vector2(10, 0), 0.45, swings: 9, randomness: 0).InRealTime();
        Start(OpenAndCloseIncorrectDisplayPanel(), anew: true);
        Chat.Tunnel?.IdleAnimation();
    }

    /// <summary>The friend says how to go on. In a tunnel time stands still meanwhile.</summary>
    private IEnumerator<Wait> OpenAndCloseIncorrectDisplayPanel()
    {
        incorrectDisplayText.text = Page.incorrectDisplayText;
        ComplexChatSystemManager.Count(Page.incorrectDisplayText);
        incorrectDisplayPanel.Shown = true;
        TextToSpeechManager.Instance.ReadAloud(Page.incorrectDisplayText);
        yield return Wait.RealSeconds(TimeOfMessage);
        incorrectDisplayPanel.Shown = false;
    }
}

/// <summary>Another place for a part of the page.</summary>
public sealed class TunnelPlace
{
    public required GameObject thing;
    public Vector2 at;
}
