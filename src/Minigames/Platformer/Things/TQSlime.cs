namespace Lumenwise.Platformer.Things;

/// <summary>Harms nobody. Landed on, it is gone.</summary>
public sealed class TQSlime : Component
{
    private const float FromAbove = -0.8f;

    /// <summary>What is left of it for a moment.</summary>
    public required GameObject effect;

    protected override void OnContactBegin(Contact contact)
    {
        if (contact.Player() is null)
            return;

        if (contact.Normal.Y >= FromAbove)
        {
            Run.Log.Write("player demage");
            return;
        }

        effect.Copy(Run.Scenes.Current, Object.WorldPosition);
        Object.Destroy();
        TQSoundManager.instance.Play("smash");
    }
}
