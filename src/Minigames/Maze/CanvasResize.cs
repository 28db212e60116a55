namespace Mirewold;

/// <summary>Fits the interface to the window: in a wide one it is as high as usual, and reaches to both sides.</summary>
public sealed class CanvasResize : Component
{
    protected override void OnCreated() => Run.Screen.IsWide = true;
}
