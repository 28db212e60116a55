namespace Lumenwise.Game.MinigameHost.Rewards;

/// <summary>What a version of a mini-game is won by.</summary>
public sealed class RewardSetup
{
    public enum TypeLookUp { TextWatch, PrefWatch }

    public enum TypePref { Float, String, Int }

    /// <summary>Whether a label is watched or a preference.</summary>
    public TypeLookUp LookUp;

    /// <summary>Names the copy of the watched value.</summary>
    public required string Putstring;

    /// <summary>By it the profile counts its rewards: unique, and never changed.</summary>
    public required string MinigameName;

    /// <summary>By which variation the player must have come in, where one bundle holds several games; empty for any.</summary>
    public string variation = "";

    /// <summary>Comes first where both labels are set.</summary>
    public Label? TextToWatch_TMP;

    public Label? TextToWatch_Text;

    /// <summary>Letters that don't count at both ends of the label's text.</summary>
    public string removeString = "";

    public TypePref TypeOfPref;

    /// <summary>The preference that is watched.</summary>
    public string WatchString = "";

    /// <summary>It is the child's own one of this name: what others have won on this device brings him no gift.</summary>
    public bool isOwn;
}
