namespace Lumenwise.Game.Avatar;

/// <summary>The portrait beside a spoken line: while the player speaks it is his own face, as he feels with that line.</summary>
public sealed class EmoteManager : Component
{
    // Who is seen in a preview.
    private const int PreviewHair = 4;
    private const int PreviewHairColour = 8;

    /// <summary>Played as each line is shown.</summary>
    public ActionList? toggleChatAvatar;

    /// <summary>All of his own face. It covers the usual portrait.</summary>
    public required GameObject emoteAvatar;

    public required AvatarPortrait face;

    /// <summary>For all other speakers.</summary>
    public required Sign portrait;

    /// <summary>Tells who speaks: the player under his own name.</summary>
    public Label? name;

    /// <summary>What the usual portrait has on it now and then, his own one has, too.</summary>
    public List<FaceProp> props = [];

    /// <summary>Which feeling a preview shows: one of <see cref="AvatarManager.EmotesData"/>.</summary>
    public int previewIndex;

    // A face for previews, which is always the same.
    public List<Art> hairSpriteData = [];
    public List<Art> noseSpriteData = [];
    public AvatarEmoteItemData eyeSpriteData = new();
    public OutfitItemData outfitSpriteData = new();

    /// <summary>Draws the player's face for the line that is shown.</summary>
    [Callable]
    public void PlaceHolderSetEmote() => face.Draw(AvatarManager.AvatarData[0], Run.Story.SpeakerEmote);

    /// <summary>For those who write talks: shows a feeling on a face that is always the same, in the skin that it has.</summary>
    [Callable]
    public void PreviewEmote()
    {
        var emote = AvatarManager.EmotesData[previewIndex];
        Show(emote, hairSpriteData[PreviewHair]);
        face.hairSprite.colour = face.eyeBrowSprite.colour = AvatarManager.HairColorData[PreviewHairColour];
        face.handSprite.colour = face.faceSprite.colour;
        face.eyeSprite.art = eyeSpriteData.maleSprite[emote.eyeSpriteIndex];
        face.noseSprite.art = noseSpriteData[0];
        face.outfitSprite.art = outfitSpriteData.outfit1[emote.outfitSpriteIndex];
    }

    /// <summary>The same for the feeling of the last spoken line. All colours stay.</summary>
    [Callable]
    public void SetPlayerEmote()
    {
        var emote = AvatarManager.EmotesData[Run.Story.SpeakerEmote];
        Show(emote, hairSpriteData[0]);
        face.eyeSprite.art = eyeSpriteData.maleSprite[emote.eyeSpriteIndex];
    }

    protected override void OnEnabled()
    {
        if (Run.Newest<AvatarManager>() is null) // a place without children's faces
            return;

        // Some lines are said by lists that know nothing of this.
        if (Run.Newest<SubtitlePanel>()?.Current is { } line)
            Run.Story.IsSpeakerPlayer = line.Speaker == Run.Newest<Player>()?.Object ? 1 : 0;
        var isPlayer = Run.Story.IsSpeakerPlayer == 1;
        toggleChatAvatar?.Play();
        emoteAvatar.Shown = isPlayer;
        foreach (var prop in props)
            prop.part.Shown = portrait.art == prop.portrait;
        portrait.Enabled = !isPlayer;
        if (isPlayer && Run.Story.ProfileName is { Length: > 0 } own)
            name?.text = own;
        PlaceHolderSetEmote();
    }

    private void Show(EmotesData emote, Art hair)
    {
        face.faceSprite.Object.Position = new Vector3(emote.facePosition, 0);
        face.outfitSprite.Object.Position = new Vector3(emote.outfitPosition, 0);
        (face.hairSprite.art, face.eyeBrowSprite.art, face.pupilSprite.art) = (hair, emote.eyeBrowSprite, emote.pupilSprite);
        (face.mouthSprite.art, face.handSprite.art) = (emote.mouthSprite, emote.handSprite);
    }
}

public sealed class FaceProp
{
    /// <summary>The portrait that shows it.</summary>
    public required Art portrait;

    public required GameObject part;
}
