using Brightfold.Lumenwise.Minigames.Deckvale.Board;

namespace Brightfold.Lumenwise.Minigames.Deckvale.Battle;

/// <summary>What the great monsters do with the cards.</summary>
public sealed partial class GameplayControl
{
    private const double TrickAfter = 0.5; // game seconds
    private const double QuakeTime = 0.3;
    private const float QuakeStrength = 0.07f; // units
    private const int FrozenTurns = 4;

    /// <summary>Burns where a card was.</summary>
    public required GameObject flame;

    /// <summary>One that was frozen twice stands here twice, and thaws faster.</summary>
    public List<Card> listIceCard { get; } = [];

    private IEnumerator<Wait> UseTrick(MonsterModule now)
    {
        now.characterControl?.PlayAnimation(Character.Trick);
        yield return Wait.Seconds(TrickAfter);
        yield return Wait.Until(() => canFlipCard); // nobody touches two cards that the child looks at
        if (monster != now || monsterHp <= 0)
            yield break;

        boardBackground.Shake(new Vector2(0, QuakeStrength), QuakeTime);
        switch (now.id)
        {
            case 9 or 10: ChangePositions(); break;
            case 100: Freeze(); break;
            case 200: BurnPair(); break;
        }
    }

    private void BurnPair()
    {
        AudioManager.instance.PlaySound(AudioClipType.atk_burn);
        if (listCardActive.Count < 2)
            return;

        var card = listCardActive[Run.Random.Next(listCardActive.Count - 1)];
        if (listCardActive.Find(other => other != card && other.type == card.type) is not { } twin)
            return;

        flame.Copy(boardBackground, card.Object.Position);
        flame.Copy(boardBackground, twin.Object.Position);
        TakeOff(card, twin);
        if (listCardActive.Count == 0)
            hp = 0;
    }

    private void ChangePositions()
    {
        AudioManager.instance.PlaySound(AudioClipType.atk_burn);
        if (!TryChooseTwo(out var one, out var other))
            return;

        (one.type, other.type) = (other.type, one.type);
        one.ChangePosEffect();
        other.ChangePosEffect();
    }

    private void Freeze()
    {
        AudioManager.instance.PlaySound(AudioClipType.atk_freeze);
        if (!TryChooseTwo(out var one, out var other))
            return;

        one.iceCardLevel = other.iceCardLevel = FrozenTurns;
        listIceCard.AddRange([one, other]);
        ThawIfStuck();
    }

    /// <summary>The last card of all is never chosen. With fewer than two others there is no trick.</summary>
    private bool TryChooseTwo(out Card one, out Card other)
    {
        var count = listCardActive.Count - 1;
        if (count < 2)
        {
            one = other = null!;
            return false;
        }

        var (first, second) = (Run.Random.Next(count), Run.Random.Next(count - 1));
        (one, other) = (listCardActive[first], listCardActive[second < first ? second : second + 1]);
        return true;
    }

    private void Thaw()
    {
        foreach (var card in listIceCard.ToArray())
            if (--card.iceCardLevel <= 0)
                listIceCard.Remove(card);
    }

    // Only a turn thaws ice, and a turn needs two cards.
    private void ThawIfStuck()
    {
        if (listCardActive.Count(card => card.iceCardLevel <= 0) >= 2)
            return;

        foreach (var card in listIceCard)
            card.iceCardLevel = 0;
        listIceCard.Clear();
    }
}
