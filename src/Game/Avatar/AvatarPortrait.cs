namespace Lumenwise.Game.Avatar;

/// <summary>Somebody's own face: pictures that lie on each other. Whoever shows a face of the player, or of another child, has it drawn here.</summary>
public sealed class AvatarPortrait : Component
{
    // In each set of eyes, and in each outfit.
    private const int BrightEyes = 2;
    private const int BrightAsianEyes = 1;
    private const int EyesShut = 5;
    private const int OutfitAtRest = 1;

    public required Picture faceSprite;
    public required Picture hairSprite;
    public required Picture eyeBrowSprite;
    public required Picture eyeSprite;
    public required Picture pupilSprite;
    public required Picture noseSprite;
    public required Picture mouthSprite;
    public required Picture handSprite;
    public required Picture outfitSprite;

    /// <summary>Skin behind eyes and nose that are seen from so near that the face has no edge.</summary>
    public Drawn? nearSprite;

    /// <summary>Where a pixel of its pictures lies from where it stands, y up.</summary>
    public Vector2 PlaceOf(Vector2 pixel) => faceSprite.art is { } art ? new Vector2(pixel.X - art.Pivot.X, art.Pivot.Y - pixel.Y) : default;

    /// <summary>As he sees himself in a mirror: there he also has the brows of his choice.</summary>
    public void Draw(AvatarData who)
    {
        Draw(who, emoteIndex: 0);
        var (eyes, outfits) = (AvatarManager.EyeSpriteData, AvatarManager.OutfitSpriteData);
        eyeBrowSprite.art = AvatarManager.EyeBrowSpriteData[AvatarManager.Known(who).eyeBrowID];
        eyeSprite.art = (eyes.Find(who.eyeID) ?? eyes.maleSprite)[who.eyeID is 2 or 3 ? BrightAsianEyes : BrightEyes];
        outfitSprite.art = (outfits.Find(who.outfitID) ?? outfits.outfit3)[OutfitAtRest];
    }

    /// <summary>Shut for a moment.</summary>
    public void ShutEyes(AvatarData who) =>
        (eyeSprite.art, pupilSprite.art) = ((AvatarManager.EyeSpriteData.Find(who.eyeID) ?? AvatarManager.EyeSpriteData.maleSprite)[EyesShut], null);

    /// <param name="emoteIndex">How he feels: one of <see cref="AvatarManager.EmotesData"/>.</param>
    public void Draw(AvatarData who, int emoteIndex) => Draw(who, emoteIndex, who.eyeID);

    /// <summary>The same with eyes of this set, whichever he has.</summary>
    public void Draw(AvatarData who, int emoteIndex, int eyeID)
    {
        var (face, emote) = (AvatarManager.Known(who), AvatarManager.EmotesData[emoteIndex]);
        var skin = AvatarManager.FaceColorData[face.faceColorID];
        faceSprite.colour = skin;
        nearSprite?.colour = skin;
        faceSprite.Object.Position = new Vector3(emote.facePosition, 0);
        outfitSprite.Object.Position = new Vector3(emote.outfitPosition, 0);
        (hairSprite.art, hairSprite.colour) = (AvatarManager.HairSpriteData[face.hairID], AvatarManager.HairColorData[face.hairColorID]);
        (eyeBrowSprite.art, eyeBrowSprite.colour) = (emote.eyeBrowSprite, AvatarManager.EyeBrowColorData[face.eyeBrowColorID]);
        eyeSprite.art = AvatarManager.EyeSpriteData.Find(eyeID)?[emote.eyeSpriteIndex] ?? eyeSprite.art;
        (pupilSprite.art, pupilSprite.colour) = (emote.pupilSprite, AvatarManager.EyeColorData[face.pupilColorID]);
        noseSprite.art = AvatarManager.NoseSpriteData[face.noseID];
        (handSprite.art, handSprite.colour) = (emote.handSprite, skin);
        mouthSprite.art = emote.mouthSprite;
        outfitSprite.art = AvatarManager.OutfitSpriteData.Find(face.outfitID)?[emote.outfitSpriteIndex] ?? outfitSprite.art;
    }
}
