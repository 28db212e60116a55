namespace Lumenwise.Game.Avatar;

/// <summary>How a face looks when somebody feels so: the same for everybody, in his own colours.</summary>
public sealed class EmotesData
{
    /// <summary>For those who write talks.</summary>
    public required string emoteName;

    /// <summary>Which eyes of his set.</summary>
    public int eyeSpriteIndex;

    /// <summary>Which picture of his outfit: the arms go with the hands.</summary>
    public int outfitSpriteIndex;

    public required Art eyeBrowSprite;

    /// <summary>None for eyes that are shut.</summary>
    public Art? pupilSprite;

    public required Art mouthSprite;

    /// <summary>None while his hands are down.</summary>
    public Art? handSprite;

    /// <summary>Within the portrait.</summary>
    public Vector2 facePosition;

    public Vector2 outfitPosition;
}

/// <summary>The sets of eyes. Each has a picture for every <see cref="EmotesData.eyeSpriteIndex"/>.</summary>
public sealed class AvatarEmoteItemData
{
    public const int Sets = 4;

    public List<Art> maleSprite = [];
    public List<Art> femaleSprite = [];
    public List<Art> maleAsianSprite = [];
    public List<Art> femaleAsianSprite = [];

    /// <summary>The set of an <see cref="AvatarData.eyeID"/>.</summary>
    public List<Art>? Find(int eyeID) => eyeID switch { 0 => maleSprite, 1 => femaleSprite, 2 => maleAsianSprite, 3 => femaleAsianSprite, _ => null };
}

/// <summary>The outfits. Each has a picture for every <see cref="EmotesData.outfitSpriteIndex"/>; the last one is its icon.</summary>
public sealed class OutfitItemData
{
    public const int Outfits = 3;

    public List<Art> outfit1 = [];
    public List<Art> outfit2 = [];
    public List<Art> outfit3 = [];

    /// <summary>The pictures of an <see cref="AvatarData.outfitID"/>.</summary>
    public List<Art>? Find(int outfitID) => outfitID switch { 0 => outfit1, 1 => outfit2, 2 => outfit3, _ => null };
}

/// <summary>A hair style under the helmet, from three sides.</summary>
public sealed class PlayerHeadData
{
    public required Art frontSprite;
    public required Art backSprite;
    public required Art rightSprite;
}

/// <summary>An outfit on a knight of the world.</summary>
public sealed class CostumeData
{
    public required Art body;
    public required Art cape;
}
