namespace Lumenwise.Game.WorldState;

/// <summary>Ties the adventure's own doings to the story: its variables 3 and 7, and the camera that two fingers move.</summary>
public sealed class StoryHooks : Component
{
    /// <summary>Units for each view point.</summary>
    private const float ZoomSpeed = 0.01f;

    protected override void OnEnabled()
    {
        Container.Opened += NoteOpened;
        Container.Closed += NoteClosed;
    }

    protected override void OnDisabled()
    {
        Container.Opened -= NoteOpened;
        Container.Closed -= NoteClosed;
    }

    protected override void OnFirstFrame()
    {
        PlayerInput.Instance.IsSuppressed = () => Run.Story.IsInputSuppressed;
        PlayerInput.Instance.Pinched += Zoom;
    }

    // While the story has the stage, two fingers may be busy on a screen of their own.
    private void Zoom(float apart)
    {
        if (!ActionRunner.Instance.IsBlocked)
            Run.Newest<DefaultCamera>()?.Zoom(apart * ZoomSpeed);
    }

    private void NoteOpened(Container container) => Run.Story.IsContainerOpen = true;
    private void NoteClosed(Container container) => Run.Story.IsContainerOpen = false;
}
