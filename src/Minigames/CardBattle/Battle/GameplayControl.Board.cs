/*
 * Deals the cards and turns touches into turns of the battle. Pick keeps the first card in
 * choosingCard; a second one goes through Resolve, which locks the board with canFlipCard and
 * starts TakePair, TakeThree or TurnBack. Each of these unlocks the board and clears the choice
 * when it is done. Matched cards move from listCardActive to listCardInactive and then attack,
 * while a mismatch costs a turn at once. The tricks, the ice and the check for a hopeless battle
 * read the same lists.
 */
using Brightfold.Lumenwise.Minigames.Deckvale.Board;

namespace Brightfold.Lumenwise.Minigames.Deckvale.Battle;

/// <summary>The board: cards are dealt, picked, and leave it in pairs.</summary>
public sealed partial class GameplayControl
{
    /// <summary>
    /// The board takes 25 cards, so listCardTypeCreate needs at least that many entries.
    /// </summary>
    private const int Side = 5;

    // In seconds; with the wild card they are real ones.
    private const double LookTime = 3;
    private const double PairTime = 1;

    public required GameObject boardBackground;

    /// <summary>Lies under each card, and stays.</summary>
    public required GameObject slot;

    /// <summary>Shows a child who has never won what to touch, until there is a pair.</summary>
    public required HelpingHand helper;

    /// <summary>Heard when two belong together.</summary>
    public Clip? found;

    /// <summary>False while two cards are looked at.</summary>
    public bool canFlipCard { get; private set; } = true;

    /// <summary>The first card of a pick.</summary>
    public Card? choosingCard { get; private set; }

    /// <summary>Those on the board, in the order in which they were dealt.</summary>
    public List<Card> listCardActive { get; } = [];

    /// <summary>
    /// Hidden, not destroyed. A first entry also ends the help for beginners, and tells a board
    /// that was played empty from one not yet dealt.
    /// </summary>
    public List<Card> listCardInactive { get; } = [];

    /// <summary>The last two cards were a pair.</summary>
    public bool isLastTurnMatch { get; private set; }

    // Cards go in pairs: only the wild one can be alone.
    private bool IsBoardEmpty => listCardActive.Count < 2 && listCardInactive.Count > 0;

    /// <summary>A finger came down on this card.</summary>
    public void Pick(Card card)
    {
        if (!canFlipCard || gameState != GameState.PLAYING || !card.CanBePicked)
        {
            // A face-down card shakes its head even while the board is locked; the chosen one does
            // so only while it is open.
            if (card.faceType == CardFaceType.FACE_DOWN || canFlipCard && card == choosingCard)
                card.ShakeHead();
            return;
        }

        if (choosingCard is not { } first)
        {
            choosingCard = card;
            card.PickUp();
            Help();
            return;
        }

        if (card.type == first.type)
        {
            // The same card touched twice is no pair, and the choice stays as it is.
            if (card != first)
                Resolve(card, TakePair(first, card));
            return;
        }

        if (first.type != CardType.X2 && card.type != CardType.X2)
        {
            Resolve(card, TurnBack(first, card));
            return;
        }

        // One of the two is wild here, so the other gives the kind, and a third card of that kind
        // must still be on the board. If there is none, the second card is refused and the first
        // stays chosen.
        var kind = first.type == CardType.X2 ? card.type : first.type;
        if (listCardActive.Find(other => other != first && other != card && other.type == kind) is not { } partner)
        {
            card.ShakeHead();
            return;
        }

        partner.PickUp();
        Resolve(card, TakeThree(first, card, partner));
    }

    private IEnumerator<Wait> CreateBoard()
    {
        var define = GameDefine.instance;
        ShuffleList.ShuffleCards(define.listCardTypeCreate);
        yield return Wait.Frame;
        for (var i = 0; i < Side; i++)
            for (var j = 0; j < Side; j++)
            {
                // Dealt column by column from the top left: i = 0, j = 0 lies at (-2, 2), and i =
                // 1, j = 2 lies at (-1, 0) and takes entry 7.
                var at = new Vector3(i - Side / 2, Side / 2 - j, 0);
                slot.Copy(boardBackground, at);
                var card = define.cardPrefap.Copy(boardBackground, at).Get<Card>()!;
                listCardActive.Add(card);
                card.type = define.listCardTypeCreate[i * Side + j];
            }

        yield return Wait.RealSeconds(LookTime);
        // Setting PLAYING during a pause would end the pause, so the start waits for it.
        yield return Wait.Until(static () => gameState != GameState.PAUSING);
        gameState = GameState.PLAYING;
        Help();
    }

    private void Resolve(Card second, IEnumerator<Wait> how)
    {
        second.PickUp();
        // Locked before the steps start, so that no third card can come between; a monster's trick
        // waits for this too.
        canFlipCard = false;
        Start(how);
    }

    private IEnumerator<Wait> TakePair(Card first, Card second)
    {
        FlyOff(second.type, isRealTime: false, first, second);
        yield return Wait.Seconds(PairTime);
        (isLastTurnMatch, canFlipCard) = (true, true);
        TakeOff(first, second);
        choosingCard = null;
        second.Attack(second.cardModule, x2: false);
    }

    private IEnumerator<Wait> TakeThree(Card first, Card second, Card partner)
    {
        isLastTurnMatch = true;
        // The partner's type is never the wild one, so it names the right hero.
        FlyOff(partner.type, isRealTime: true, first, second, partner);
        yield return Wait.RealSeconds(PairTime);
        TakeOff(first, second, partner);
        (choosingCard, canFlipCard) = (null, true);
        // The ordinary card decides what happens, whichever of the two was touched first; the wild
        // one only doubles it.
        second.Attack((first.type == CardType.X2 ? second : first).cardModule, x2: true);
    }

    private IEnumerator<Wait> TurnBack(Card first, Card second)
    {
        yield return Wait.Seconds(PairTime / 2);
        first.ShakeHead();
        second.ShakeHead();
        yield return Wait.Seconds(PairTime / 2);
        // Must come before the turn: the setter of turnCount reads it, and a monster with
        // powerTurn may strike early only after a mismatch.
        isLastTurnMatch = false;
        turnCount--;
        Run.Log.Write("Next turn");
        canFlipCard = true;
        first.DownFace();
        second.DownFace();
        choosingCard = null;
        Help();
    }

    private void TakeOff(params ReadOnlySpan<Card> cards)
    {
        foreach (var card in cards)
        {
            listCardInactive.Add(card);
            listCardActive.Remove(card);
            // A card frozen twice is listed twice, so every entry has to go.
            listIceCard.RemoveAll(frozen => frozen == card);
            card.Object.Shown = false;
        }

        // Only after all of them are gone, because fewer than two cards free of ice may be left
        // now.
        ThawIfStuck();
    }

    // Touch this one; now its twin!
    private void Help()
    {
        if (dataSave.levelMax > 1 || listCardInactive.Count > 0)
            return;

        helper.Watch(() => Next() is { } card ? (card.Object, null) : null, atOnce: true);

        // Asked anew through the function given to Watch: nothing while the board is locked, the
        // twin once a card is chosen, otherwise the first card that has a twin to pick.
        Card? Next() => !canFlipCard ? null : choosingCard is { } first ? TwinOf(first) : listCardActive.Find(card => card.CanBePicked && TwinOf(card) is not null);
        Card? TwinOf(Card card) => listCardActive.Find(other => other != card && other.CanBePicked && other.type == card.type);
    }

    // To whoever acts with them.
    private void FlyOff(CardType kind, bool isRealTime, params ReadOnlySpan<Card> cards)
    {
        helper.Rest();
        var hero = kind switch
        {
            CardType.SWORD_1 or CardType.SWORD_2 or CardType.SWORD_3 => wolf,
            CardType.ARROW_1 or CardType.ARROW_2 or CardType.ARROW_3 => bunny,
            _ => cat,
        };
        if (found is not null)
            AudioManager.instance.AS_SOUND.PlayOneShot(found);
        foreach (var card in cards)
            card.FlyTo(hero, PairTime, isRealTime);
    }
}
