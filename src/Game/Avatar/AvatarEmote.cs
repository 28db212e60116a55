namespace Lumenwise.Game.Avatar;

/// <summary>The player's face in a lesson.</summary>
public sealed class AvatarEmote : Component
{
    public required AvatarPortrait face;

    /// <summary>Shows how he feels. In lessons his eyes go with his brows.</summary>
    [Callable]
    public void SetPlayerAvatarEmote(int emoteIndex)
    {
        var player = AvatarManager.AvatarData[0];
        face.Draw(player, emoteIndex, eyeID: player.eyeBrowID == 0 ? 0 : 1);
    }
}
