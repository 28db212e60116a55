namespace Lumenwise.Game.Avatar;

/// <summary>Somebody's own face: pictures that lie on each other. Whoever shows a face of the player, or of another child, has it drawn here.</summary>
public sealed class AvatarPortrait : Component
{
    public required Picture faceSprite;
    public required Picture hairSprite;
    public required Picture eyeBrowSprite;
    public required Picture eyeSprite;
    public required Picture pupilSprite;
    public required Picture noseSprite;
    public required Picture mouthSprite;
    public required Picture handSprite;
    public required Picture outfitSprite;

    /// <param name="emoteIndex">How he feels: one of <see cref="AvatarManager.EmotesData"/>.</param>
    public void Draw(AvatarData who, int emoteIndex) => Draw(who, emoteIndex, who.eyeID);

    /// <summary>The same with eyes of this set, whichever he has.</summary>
    public void Draw(AvatarData who, int emoteIndex, int eyeID)
    {
        var (face, emote) = (AvatarManager.Known(who), AvatarManager.EmotesData[emoteIndex]);
        var skin = AvatarManager.FaceColorData[face.faceColorID];
        faceSprite.colour = skin;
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
