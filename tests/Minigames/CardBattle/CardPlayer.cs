using Brightfold.Lumenwise.Minigames.Deckvale.Board;

namespace Lumenwise.Tests.Minigames;

/// <summary>A child who has seen the cards, and forgets some of them again.</summary>
/// <param name="look">Share of the cards that he keeps in mind from the first look.</param>
/// <param name="keep">Share of those that he remembers when he has turned them himself.</param>
/// <param name="lose">Share of those that he knows, and forgets with each turn.</param>
/// <param name="rest">How often he lets the game rest after a touch, whatever is going on.</param>
internal sealed class CardPlayer(CardGame game, double look, double keep, double lose, int seed, double rest = 0)
{
    private const double Thinking = 0.6; // seconds
    private const double LongestBattle = 600;

    private readonly Random chance = new(seed);
    private readonly Dictionary<Card, CardType> known = [];

    /// <summary>Plays until it is over. Tells whether he has won.</summary>
    public bool Play()
    {
        foreach (var card in game.Battle.listCardActive)
            See(card, look);
        var end = game.Run.Clock.RealTime + LongestBattle;
        while (!game.IsOver)
        {
            Assert.True(game.Run.Clock.RealTime < end, "The battle never ends.");
            game.Wait(Thinking);
            game.Check();
            if (!game.IsOver)
                Turn();
        }

        return game.State == Brightfold.Lumenwise.Minigames.Deckvale.DeckvaleGameManager.GameState.WIN;
    }

    private void Turn()
    {
        var free = game.Battle.listCardActive.FindAll(card => card.CanBePicked);
        if (free.Count < 2 || !game.Battle.canFlipCard)
            return;

        foreach (var forgotten in known.Keys.Where(card => !free.Contains(card) || chance.NextDouble() < lose).ToArray())
            known.Remove(forgotten);
        var pairs = free.Where(known.ContainsKey).GroupBy(card => known[card]).Where(same => same.Count() > 1).ToArray();
        if (pairs.Length > 0)
        {
            // What helps most now comes first.
            var best = pairs.MaxBy(same => Worth(same.Key))!.ToArray();
            Touch(best[0]);
            Touch(best[1]);
            return;
        }

        var first = Pick(free.FindAll(card => !known.ContainsKey(card)), free);
        Touch(first);
        var second = free.Find(card => card != first && known.TryGetValue(card, out var kind) && kind == first.type)
            ?? Pick(free.FindAll(card => card != first && !known.ContainsKey(card)), free.FindAll(card => card != first));
        Touch(second);
    }

    private void Touch(Card card)
    {
        game.Touch(card);
        See(card, keep);
        game.Wait(Thinking / 2);
        if (rest > 0 && chance.NextDouble() < rest && !game.IsOver)
            Rest();
    }

    private void Rest()
    {
        game.Tap("Pause");
        game.Wait(Thinking + chance.NextDouble() * 3);
        if (game.IsOver)
            return;

        game.Tap("Home");
        game.Wait(chance.NextDouble());
        game.Tap("Stay");
        game.Tap("GoOn");
        game.Wait(chance.NextDouble());
    }

    private Card Pick(List<Card> some, List<Card> otherwise) => some.Count > 0 ? some[chance.Next(some.Count)] : otherwise[chance.Next(otherwise.Count)];

    private void See(Card card, double share)
    {
        if (chance.NextDouble() < share)
            known[card] = card.type;
    }

    private int Worth(CardType kind) => kind switch
    {
        CardType.HP => game.Battle.hp < 12 ? 5 : -1,
        CardType.SHIELD => game.Battle.turnCount <= 1 ? 4 : 0,
        CardType.SWORD_ARROW_MAGIC => 3,
        _ => 2,
    };
}
