namespace Lumenwise.Platformer.Things;

/// <summary>Somebody to land on. Touched from any other side he ends the run.</summary>
public sealed class TQDestroyOnCollide : Component
{
    /// <summary>How he makes off.</summary>
    public required GameObject effect;

    /// <summary>How steeply the runner must come from above: -1 is straight.</summary>
    public float lessThen = -0.75f;

    protected override void OnContactBegin(Contact contact)
    {
        if (contact.Player() is not { } player)
            return;

        if (contact.Normal.Y >= lessThen)
        {
            player.Die();
            return;
        }

        effect.Copy(Run.Scenes.Current, Object.WorldPosition);
        Object.Destroy();
        player.EnemyHited();
        TQSoundManager.instance.Play("smash");
    }
}
