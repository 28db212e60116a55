using Brightfold.Lumenwise.Minigames.Deckvale.Battle;
using Brightfold.Lumenwise.Minigames.Deckvale.Board;
using Brightfold.Lumenwise.Minigames.Deckvale.DeckvaleGameManager;
using Brightfold.Lumenwise.Minigames.Deckvale.Screens;
using Lumenwise.Game.MinigameKit;

namespace Lumenwise.Tests.Minigames;

/// <summary>The card battle as it is shipped, with somebody who turns cards.</summary>
internal sealed class CardGame : PlayedGame
{
    /// <summary>Begins in the menu.</summary>
    /// <param name="save">What this child has reached.</param>
    public CardGame(string save = "", double framesASecond = 60, MinigamesVersion version = MinigamesVersion.Version1, params (string, string)[] files)
        : base("card-battle", LoadSceneFading.Menu, framesASecond, version, () => Run.Current.Preferences.Set(Own.Key($"MatchGameData_{(int)version}"), save), files)
    {
    }

    public GameplayControl Battle => Run.Newest<GameplayControl>()!;

    public GameState State
    {
        get => Ask(() => DeckvaleGameManager.gameState);
        set => Run.Do(() => DeckvaleGameManager.gameState = value);
    }

    public DataSaveModule Save
    {
        get => Ask(() => DeckvaleGameManager.dataSave);
        set => Run.Do(() => DeckvaleGameManager.dataSave = value);
    }

    public bool IsOver => State is GameState.WIN or GameState.LOSE;

    /// <summary>Goes into this level, and waits until the cards can be turned.</summary>
    public CardGame Begin(int level, int seed = 1)
    {
        Run.Random = new Random(seed);
        Run.Do(() => DeckvaleGameManager.currentLevel = level);
        Run.Open(LoadSceneFading.Battle);
        Until(() => State == GameState.PLAYING && Battle.listCardActive.TrueForAll(card => card.CanBePicked));
        return this;
    }

    /// <summary>A finger on this card.</summary>
    public void Touch(Card card) => Touch(card.Object.WorldPosition);

    /// <summary>A finger on this place of the world.</summary>
    public void Touch(Vector3 place)
    {
        var at = Run.Stage.MainCamera!.ToView(new Vector2(place.X, place.Y));
        Run.Tap(at.X, at.Y);
    }

    /// <summary>Those of a kind that lie on the board.</summary>
    public List<Card> Cards(CardType kind) => Battle.listCardActive.FindAll(card => card.type == kind);

    /// <summary>Turns two cards, and waits until they are gone or lie again.</summary>
    public void Turn(Card first, Card second)
    {
        Touch(first);
        Wait(0.2);
        Touch(second);
        Until(() => Battle.canFlipCard);
    }

    /// <summary>Turns a pair.</summary>
    public void Match(CardType kind) => Turn(Cards(kind)[0], Cards(kind)[1]);

    /// <summary>Turns two that don't go together.</summary>
    public void Miss()
    {
        var free = Battle.listCardActive.FindAll(card => card.CanBePicked && card.type != CardType.X2);
        Turn(free[0], free.Find(card => card.type != free[0].type)!);
    }

    /// <summary>What holds in each battle, whatever has happened.</summary>
    public void Check()
    {
        var (battle, lying) = (Battle, Battle.listCardActive);
        Assert.Equal((25, 25), (lying.Count + battle.listCardInactive.Count, lying.Union(battle.listCardInactive).Count()));
        Assert.All(lying.GroupBy(card => card.type), same => Assert.Equal(same.Key == CardType.X2 ? 1 : 2, same.Count()));
        Assert.All(lying, card => Assert.Equal((true, card.iceCardLevel > 0), (card.Object.Shown, battle.listIceCard.Contains(card))));
        Assert.All(lying, card => Assert.True(!battle.canFlipCard || card.faceType == CardFaceType.FACE_DOWN || card == battle.choosingCard));
        Assert.True(battle is { hp: >= 0, monsterHp: >= 0, playerShieldLevel: >= 0 } && battle.monsterHp <= battle.monster!.hp && battle.turnCount <= battle.monster.turn);
        Assert.Equal((State == GameState.WIN, State == GameState.LOSE), (battle.winPopup.Shown, battle.losePopup.Shown));
    }

    private T Ask<T>(Func<T> question)
    {
        var answer = default(T)!;
        Run.Do(() => answer = question());
        return answer;
    }
}
