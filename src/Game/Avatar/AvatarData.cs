namespace Lumenwise.Game.Avatar;

/// <summary>How a child's own face looks, by numbers. Stored and sent: names and order stay.</summary>
public sealed class AvatarData
{
    public int hairID;
    public int hairColorID;
    public int faceColorID;

    /// <summary>Seen in the mirror. While somebody speaks, his brows tell how he feels.</summary>
    public int eyeBrowID;

    public int eyeBrowColorID;
    public int eyeID;
    public int pupilColorID;
    public int noseID;
    public int outfitID;

    public AvatarData Copy() => (AvatarData)MemberwiseClone();
}
