namespace Lumenwise.Platformer.Sounds;

/// <summary>The music of a scene. Both switches must be on; what they say counts at once.</summary>
public sealed class Tune : Component
{
    public required string name;

    private bool? wasOn;

    protected override void OnFrame()
    {
        var manager = TQSoundManager.instance;
        var isOn = manager is { sound: true, music: true };
        if (isOn == wasOn)
            return;

        if (wasOn is not null || !isOn)
            manager.StopMusic();
        if (isOn)
            manager.PlayMusic(name);
        wasOn = isOn;
    }
}
