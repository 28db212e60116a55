/*
 * Plays the sounds of what happens to the ball through the effect source that belongs to
 * MusicManager. The Callable methods each hand their clip and a log line to Play, which remembers
 * the voice it started so that IsPlaying can answer. OnEnabled must have run first, since
 * soundPlayer is null until then.
 */
namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>How the ball sounds when something helps it. It stands on "soundPlayer2", where those that touch the ball look for it.</summary>
public sealed class AudioClipPlayer : Component
{
    public Clip? growSound;
    public Clip? shrinkSound;
    public Clip? speedSound;
    public Clip? bigJumpSound;
    public Clip? gravitySound;
    public Clip? jumpSound;
    public int scoreCount;

    /// <summary>
    /// Null until a first clip has played, and IsPlaying is false for that long.
    /// </summary>
    private Voice? last;

    /// <summary>Where all of it sounds from.</summary>
    public Source soundPlayer { get; private set; } = null!;

    /// <summary>The last of these sounds isn't over.</summary>
    public bool IsPlaying => last is { HasEnded: false };

    [Callable]
    public void inflateSound() => Play(growSound, "inflate Sound Playing");

    [Callable]
    public void deflateSound() => Play(shrinkSound, "Deflate Sound Playing");

    [Callable]
    public void fastSound() => Play(speedSound, "speed Sound Playing");

    [Callable]
    public void bJumpSound() => Play(bigJumpSound, "big jump Sound Playing");

    [Callable]
    public void gSound() => Play(gravitySound, "gravity Sound Playing");

    protected override void OnEnabled()
    {
        soundPlayer = MusicManager.Instance.effectSource;
        growSound = VersionClips.Of(Object, 0, growSound);
        shrinkSound = VersionClips.Of(Object, 1, shrinkSound);
        speedSound = VersionClips.Of(Object, 2, speedSound);
        bigJumpSound = VersionClips.Of(Object, 3, bigJumpSound);
        gravitySound = VersionClips.Of(Object, 4, gravitySound);
        jumpSound = VersionClips.Of(Object, 5, jumpSound);
    }

    /// <summary>
    /// Only the sign is left of a larger number: 7 becomes 1, -3 becomes -1, and 0 stays.
    /// </summary>
    protected override void OnFirstFrame() => scoreCount = Math.Clamp(scoreCount, -1, 1);

    private void Play(Clip? clip, string line)
    {
        // Without a clip the voice before it is kept, so IsPlaying goes on telling of that one.
        // The line is logged all the same.
        if (clip is not null)
            last = soundPlayer.PlayOneShot(clip);
        Run.Log.Write(line);
        // Whatever next plays the source's own clip gets the jump sound.
        soundPlayer.clip = jumpSound;
    }
}
