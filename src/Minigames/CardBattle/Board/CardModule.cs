namespace Brightfold.Lumenwise.Minigames.Deckvale.Board;

/// <summary>A kind of card.</summary>
public sealed class CardModule
{
    public CardType type;

    /// <summary>Its face in the version that is played.</summary>
    public Art? sprite;

    /// <summary>How strong a pair of it is.</summary>
    public int value;
}
