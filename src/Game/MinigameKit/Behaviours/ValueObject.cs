namespace Lumenwise.Game.MinigameKit.Behaviours;

/// <summary>Any value from one to another.</summary>
public readonly record struct ValueObject(float min, float max)
{
    public ValueObject(float value) : this(value, value) { }

    public float GetValue() => min == max ? min : MathHelper.Lerp(min, max, MzU.rnd.NextSingle());
}
