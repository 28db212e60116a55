namespace Corvane.Kindling.SpriteSystem;

/// <summary>What is heard when a thing of the one material hits one of the other, and either is left.</summary>
public sealed class CollisionAudio : Component
{
    private static readonly PerVisit<List<CollisionAudio>> _collisionSound = new(() => []);

    public AudioProperties audioProperties = new();
    public string material1 = "Metal";
    public string material2 = "Metal";

    public static void Play(string material1, string material2)
    {
        foreach (var sound in _collisionSound.Value)
            if (sound.IsOf(material1, material2) || sound.IsOf(material2, material1))
                sound.audioProperties.Play();
    }

    protected override void OnEnabled() => _collisionSound.Value.Add(this);

    protected override void OnDisabled() => _collisionSound.Value.Remove(this);

    private bool IsOf(string one, string other) => material1.Length > 0 && material2.Length > 0 && material1 == one && material2 == other;
}
