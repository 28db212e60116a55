namespace Lumenwise.Engine.Input;

/// <summary>A finger has to stay on it for a while. Until then no other one taps.</summary>
public interface IHoldable
{
    bool IsHeld { get; }
}
