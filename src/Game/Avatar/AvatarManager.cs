namespace Lumenwise.Game.Avatar;

/// <summary>Keeps the faces: the first is the player's.</summary>
public sealed class AvatarManager : Component
{
    public AvatarData defaults = new();

    private List<AvatarData> avatarData = [new()];

    public static ref List<AvatarData> AvatarData => ref AvatarManager.Instance.avatarData;

    /// <summary>Gives the player the face that everybody begins with.</summary>
    public static void SetDefaultAvatarData() => AvatarData[0] = Records.Read<AvatarData>(Records.ToText(AvatarManager.Instance.defaults))!;
}
