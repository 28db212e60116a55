namespace Lumenwise.Engine.Sound;

/// <summary>A sound by its name: "tap" is the score sounds/tap.json or the recording sounds/tap.ogg.</summary>
public abstract class Clip : Asset
{
    private Task<byte[]>? samples;

    /// <summary>In seconds, at its own pitch. Known without playing it.</summary>
    public abstract double Length { get; }

    /// <summary>Samples a second.</summary>
    public abstract int Rate { get; }

    /// <summary>1, or 2 for left and right.</summary>
    public virtual int Channels => 1;

    /// <summary>All of it as the device takes it: 16 bits each, left and right in turn. A worker makes them when they are first asked for.</summary>
    public Task<byte[]> Samples => samples ??= Task.Run(Make);

    /// <summary>Forgets the samples, once the device has them. They can be made again.</summary>
    public void LetGo() => samples = null;

    /// <summary>The pitch at which this sound follows on itself: the next star sounds higher than the last one.</summary>
    /// <param name="streak">How many came before it.</param>
    public virtual float PitchAfter(int streak) => 1;

    /// <summary>Works on any thread.</summary>
    protected abstract byte[] Make();
}
