namespace Lumenwise.Game.WorldActivities.Locks.Riddles;

/// <summary>A bolt on its track. At the far side it is home.</summary>
public sealed class Bolt : Component
{
    private const double ShakeTime = 0.4;

    public required Slider slider;

    /// <summary>Where it is to be slid to. A tap there slides it, too.</summary>
    public required Button goal;

    public required Art rod;
    public required Art rodDone;
    public required Art goalRest;
    public required Art goalDone;
    public Clip? moved;

    private Clip? homeSound;

    /// <summary>Only the very end counts.</summary>
    public bool IsAtEnd => slider.Value == slider.max;

    /// <summary>Stands where its knob can be grasped.</summary>
    public required GameObject grip;

    public bool CanMove { get => slider.isInteractive; set => slider.isInteractive = value; }

    public void Dress(SliderProps props)
    {
        (slider.from, slider.knob, homeSound) = (props.direction, Run.Piece("bolt-knob", props.knobColor), props.audioClip);
        if (props.direction is not FillFrom.Right)
            return;

        // The same track, seen in the mirror.
        slider.Object.Frame!.At *= new Vector2(-1, 1);
        goal.Object.Frame!.At *= new Vector2(-1, 1);
        goal.Object.Scale *= new Vector3(-1, 1, 1);
        grip.Position *= new Vector3(-1, 1, 1);
    }

    public void Arrive(LockStage stage)
    {
        CanMove = false;
        (slider.bar, goal.art, goal.Object.Scale) = (rodDone, goalDone, Vector3.One);
        goal.Object.Pulse();
        goal.Object.Burst("effect/sparks");
        stage.Say(homeSound);
    }

    public void GoBack()
    {
        (slider.bar, goal.art) = (rod, goalRest);
        goal.Object.Scale = new Vector3(slider.from is FillFrom.Right ? -1 : 1, 1, 1);
        slider.Value = slider.min;
    }

    protected override void OnEnabled() => goal.Clicked = () =>
    {
        Grasp();
        if (CanMove)
            slider.Value = slider.max;
    };

    protected override void OnPress(Touch touch) => Grasp();

    // One whose turn hasn't come rattles.
    private void Grasp()
    {
        Run.Sound.Play(moved);
        if (!CanMove && !IsAtEnd)
            slider.Object.Shake(new Vector2(8, 0), ShakeTime, swings: 5, randomness: 0);
    }
}
