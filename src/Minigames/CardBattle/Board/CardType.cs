namespace Brightfold.Lumenwise.Minigames.Deckvale.Board;

public enum CardType
{
    /// <summary>Goes with any other kind, and doubles what that one does.</summary>
    X2,

    SHIELD, HP,

    /// <summary>The wolf's.</summary>
    SWORD_1, SWORD_2, SWORD_3,

    /// <summary>The bunny's.</summary>
    ARROW_1, ARROW_2, ARROW_3,

    /// <summary>The cat's.</summary>
    MAGIC_1, MAGIC_2, MAGIC_3,

    /// <summary>All three strike.</summary>
    SWORD_ARROW_MAGIC,

    // Never dealt: what a frozen card looks like, one that nobody uses, and the back of all cards.
    ICE, DIRTY, RED,
}

public enum CardFaceType { FACE_UP, FACE_DOWN }
