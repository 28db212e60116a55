namespace Lumenwise.Game.SpellLearning.Reveal;

/// <summary>Something in a place that has come to light: the next tap leads on.</summary>
public sealed class RevealedObject : Component
{
    public bool objectRevealed;
    public ActionList? wizardsChamberAsset;

    protected override void OnFrame()
    {
        if (!objectRevealed || !Run.Input.IsReleased)
            return;

        objectRevealed = false;
        wizardsChamberAsset?.Play();
        Object.Shown = false;
    }
}

/// <summary>A stone in a place that a finger rubs free: it leaves a trail, and soon all is seen.</summary>
public sealed class ScratchCardEffect : Component
{
    private const double TimeToReveal = 5;

    public required GameObject maskPrefab;
    public bool canScratch;

    private bool isPressed;

    [Callable] public void EnableScratch() => canScratch = true;

    [Callable]
    public void Reveal()
    {
        Stop(nameof(RevealLater));
        Object.Shown = false;
    }

    protected override void OnFrame()
    {
        var input = Run.Input;
        if (canScratch && input.IsPressed)
        {
            isPressed = true;
            Start(RevealLater());
        }

        isPressed &= !input.IsReleased;
        if (isPressed && Run.Stage.MainCamera is { } camera)
            maskPrefab.Copy(Object, new Vector3(Object.WorldPlace.Inward(camera.ToWorld(input.Pointer)), 0));
    }

    private IEnumerator<Wait> RevealLater()
    {
        yield return Wait.Seconds(TimeToReveal);
        Reveal();
    }
}
