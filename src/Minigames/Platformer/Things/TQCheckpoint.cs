namespace Lumenwise.Platformer.Things;

/// <summary>A flower that opens when the runner passes it: from there he can try again.</summary>
public sealed class TQCheckpoint : Component
{
    public enum ForceDirection { PlayerDirection, ForceLeft, ForceRight }

    /// <summary>Which way he looks then.</summary>
    public ForceDirection force;

    protected override void OnContactBegin(Contact contact)
    {
        if (contact.Player() is not { } player)
            return;

        TQGameManager.instance.checkpoint = new TQCheckpointData(
            force switch { ForceDirection.ForceLeft => TQDirection.Left, ForceDirection.ForceRight => TQDirection.Right, _ => player.Direction },
            Object.WorldPosition);
        if (Object.Get<Animator>() is not { } animator || animator.Get("passed") != 0)
            return;

        animator.Set("passed", true);
        TQSoundManager.instance.Play("checkpoint");
    }
}
