namespace Lumenwise.Game.Avatar;

/// <summary>Whoever is painted in a film, in the book or in a mini-game as the player, looks like him.</summary>
public sealed class PaintedPlayer : Component
{
    /// <summary>The template that has all that he can wear.</summary>
    public required GameObject knight;

    protected override void OnEnabled()
    {
        AvatarManager.OnAvatarChanged += Dress;
        Dress();
    }

    protected override void OnDisabled() => AvatarManager.OnAvatarChanged -= Dress;

    private void Dress() => Run.Stage.Costume = knight.Get<PlayerAvatarManager>()!.CostumeOf(AvatarManager.AvatarData[0]);
}
