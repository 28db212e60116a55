namespace Lumenwise.Game.Avatar;

/// <summary>Dresses a knight like the player has chosen: skin, hair and eyes as far as his helmet shows them, and what he wears.</summary>
public sealed class PlayerAvatarManager : Component
{
    /// <summary>By the number of the hair.</summary>
    public List<PlayerHeadData> hairDirectionSpriteData = [];

    public required Picture headSprite;
    public required Picture hairSprite;
    public required Picture handSprite;
    public required Picture farHandSprite;
    public required Picture eyesSprite;

    public required Picture bodySprite;
    public required Picture capeSprite;

    /// <summary>By the number of the outfit.</summary>
    public List<CostumeData> costumes = [];

    /// <summary>Gives his eyes a colour of <see cref="AvatarManager.EyeColorData"/>.</summary>
    [Callable]
    public void SetEyesColor(int eyesColorId) => eyesSprite.colour = AvatarManager.EyeColorData[eyesColorId];

    [Callable]
    public void SetPlayerAttributes() => Dress(AvatarManager.AvatarData[0]);

    public void Dress(AvatarData who)
    {
        var face = AvatarManager.Known(who);
        foreach (var part in (ReadOnlySpan<Picture>)[headSprite, hairSprite, handSprite, farHandSprite, eyesSprite])
            part.Object.Shown = true; // without a face of his own he is drawn with the usual one
        headSprite.colour = handSprite.colour = farHandSprite.colour = AvatarManager.FaceColorData[face.faceColorID];
        (hairSprite.art, hairSprite.colour) = (hairDirectionSpriteData[face.hairID].rightSprite, AvatarManager.HairColorData[face.hairColorID]);
        SetEyesColor(face.pupilColorID);
        if (costumes.ElementAtOrDefault(face.outfitID) is { } costume)
            (bodySprite.art, capeSprite.art) = (costume.body, costume.cape);
    }

    /// <summary>The same for pictures in which he is painted.</summary>
    public Costume CostumeOf(AvatarData who)
    {
        var face = AvatarManager.Known(who);
        var skin = AvatarManager.FaceColorData[face.faceColorID];
        var outfit = costumes.ElementAtOrDefault(face.outfitID);
        return new Costume(headSprite.art!.File, new Dictionary<string, (string, Color)>
        {
            [headSprite.art.Group!] = (headSprite.art.Group!, skin),
            [handSprite.art!.Group!] = (handSprite.art.Group!, skin),
            [farHandSprite.art!.Group!] = (farHandSprite.art.Group!, skin),
            [hairSprite.art!.Group!] = (hairDirectionSpriteData[face.hairID].rightSprite.Group!, AvatarManager.HairColorData[face.hairColorID]),
            [eyesSprite.art!.Group!] = (eyesSprite.art.Group!, AvatarManager.EyeColorData[face.pupilColorID]),
            [bodySprite.art!.Group!] = ((outfit?.body ?? bodySprite.art).Group!, Color.White),
            [capeSprite.art!.Group!] = ((outfit?.cape ?? capeSprite.art).Group!, Color.White),
        });
    }

    protected override void OnEnabled()
    {
        AvatarManager.OnAvatarChanged += SetPlayerAttributes;
        if (Run.Newest<AvatarManager>() is not null)
            SetPlayerAttributes();
    }

    protected override void OnDisabled() => AvatarManager.OnAvatarChanged -= SetPlayerAttributes;
}
