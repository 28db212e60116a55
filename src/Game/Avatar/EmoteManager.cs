namespace Lumenwise.Game.Avatar;

/// <summary>The portrait beside a spoken line: while the player speaks it is his own face, as he feels with that line.</summary>
public sealed class EmoteManager : Component
{
    /// <summary>Played as each line is shown.</summary>
    public ActionList? toggleChatAvatar;

    /// <summary>All of his own face. It covers the usual portrait.</summary>
    public required GameObject emoteAvatar;

    public required AvatarPortrait face;

    /// <summary>For all other speakers.</summary>
    public required Sign portrait;

    /// <summary>What the usual portrait has on it now and then, his own one has, too.</summary>
    public List<FaceProp> props = [];

    /// <summary>Draws the player's face for the line that is shown.</summary>
    [Callable]
    public void PlaceHolderSetEmote() => face.Draw(AvatarManager.AvatarData[0], Run.Story.SpeakerEmote);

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
        PlaceHolderSetEmote();
    }
}

public sealed class FaceProp
{
    /// <summary>The portrait that shows it.</summary>
    public required Art portrait;

    public required GameObject part;
}
