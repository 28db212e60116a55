namespace Corvane.SimpleGameUI;

/// <summary>Makes two buttons of the screen: its left half and its right one.</summary>
public sealed class LeftOrRightTouch : Component
{
    public List<MethodCall> onLeft = [];
    public List<MethodCall> onRight = [];

    protected override void OnFrame()
    {
        if (!Run.Input.IsPressed || SimpleGameUI.instance is { isBusy: true } or { isMouseOverPauseButton: true })
            return;

        foreach (var call in (int)Run.Input.Pointer.X < (int)Run.Screen.Size.X / 2 ? onLeft : onRight)
            call.Make(Object);
    }
}
