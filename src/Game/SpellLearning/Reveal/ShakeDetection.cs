namespace Lumenwise.Game.SpellLearning.Reveal;

/// <summary>A word that comes free when the device is shaken, turned or lifted. Whoever doesn't get on may rub instead.</summary>
public sealed class ShakeDetection : Component
{
    private const string NotEnough = "Activity Failed";
    private const string Again = "Restart";
    private const int FailuresToHint = 3;

    /// <summary>How the device is moved.</summary>
    public enum Typeaactivity { Shake, Lift, Wheel }

    /// <summary>Leads to the device.</summary>
    public required Button PhysicalActivity_button;

    /// <summary>The device, and what to do with it.</summary>
    public required GameObject PhysicalActivity_Screen;

    /// <summary>Shows the movement.</summary>
    public required Image animator;

    public required Art still;
    public required Art shake;
    public required Art turn;
    public required Art lift;
    public required Label Instruction;
    public required Button startButton;
    public required Label ButtonText;

    /// <summary>How often it was done, and the wheel that fills.</summary>
    public required Label UI_TextObject;

    public required Image GyroFillImage;

    /// <summary>Rubbing is always a way.</summary>
    public required Button TrySomethingElse;

    public Clip? Success;
    public Clip? SuccessStart;
    public Clip? Failure;
    public Clip? Unlocked;

    /// <summary>Game seconds after which a device that lies still has failed.</summary>
    public float InactivityCounter = 15;

    private int resetCounter;
    private TactileParameters settings = new();
    private double stillSince;
    private MotionTest? test;

    public Typeaactivity SelectedActivity { get; private set; }

    /// <summary>The device is moved now.</summary>
    public bool IsRunning => test is not null;

    /// <summary>Told with each movement that counts.</summary>
    public Action? Moved { get; set; }

    /// <summary>Told when it was not enough: now a kind word is wanted.</summary>
    public Action? Failed { get; set; }

    /// <summary>Told when the word is free.</summary>
    public Action? UnlockMode { get; set; }

    /// <summary>Told when the child would rather rub.</summary>
    public Action? GivenUp { get; set; }

    private string TitleText => Of(settings.Title_Shake, settings.Title_Lift, settings.Title_Wheel);
    private string InstructionText => Of(settings.Instruction_Shake, settings.Instruction_Lift, settings.Instruction_Wheel);
    private string StartText => Of(settings.ButtonText_Shake, settings.ButtonText_Lift, settings.ButtonText_Wheel);
    private Clip? InstructionClip => Of(settings.Instructions_Shake, settings.Instructions_Lift, settings.Instructions_Wheel);

    /// <summary>What the device can do in place of a movement; none if it feels nothing at all.</summary>
    public static Typeaactivity? Choose(TypeOfTactile wanted, MotionSensors sensors)
    {
        var (feelsPull, feelsTurn) = (sensors.HasFlag(MotionSensors.Accelerometer), sensors.HasFlag(MotionSensors.Gyroscope));
        return wanted switch
        {
            TypeOfTactile.Gyro when feelsTurn => Typeaactivity.Wheel,
            TypeOfTactile.Throw when feelsPull => Typeaactivity.Lift,
            _ when feelsPull => Typeaactivity.Shake,
            _ when feelsTurn => Typeaactivity.Wheel,
            _ => null,
        };
    }

    /// <summary>Makes a movement ready, and says what it is for.</summary>
    public string Prepare(Typeaactivity activity, TactileParameters parameters)
    {
        CloseActivityTracker();
        (SelectedActivity, settings) = (activity, parameters);
        PhysicalActivity_button.Offer();
        return TitleText;
    }

    /// <summary>Shows the device.</summary>
    public void OpenActivity()
    {
        PhysicalActivity_button.Withdraw();
        PhysicalActivity_Screen.Shown = true;
        animator.art = Of(shake, lift, turn);
        Offer(InstructionText, StartText);
        if (InstructionClip is { } clip)
            SpellLearningTemplateUI.Instance.Voice.Say(clip);
        else
            SpellLearningTemplateUI.Instance.Voice.Read(TitleText);
    }

    /// <summary>Puts the device away, however far it was.</summary>
    public void CloseActivityTracker()
    {
        test = null;
        PhysicalActivity_button.Withdraw();
        PhysicalActivity_Screen.Shown = false;
        TrySomethingElse.Withdraw();
    }

    protected override void OnEnabled()
    {
        resetCounter = 0;
        PhysicalActivity_button.Clicked = OpenActivity;
        startButton.Clicked = Begin;
        TrySomethingElse.Clicked = () => GivenUp?.Invoke();
    }

    protected override void OnDisabled()
    {
        CloseActivityTracker();
        PhysicalActivity_button.Clicked = startButton.Clicked = TrySomethingElse.Clicked = null;
    }

    protected override void OnFrame()
    {
        if (test is null)
            return;

        var (pull, now) = (Run.Input.Motion.Pull, Run.Clock.GameTime);
        var step = test.Feel(pull, Run.Clock.FrameTime);
        GyroFillImage.fill = test.Fill;
        UI_TextObject.text = $"{test.Count}";
        if (step != MotionStep.Nothing)
        {
            stillSince = now;
            Play(step == MotionStep.Ready ? SuccessStart : Success);
            animator.Object.Pulse();
            Moved?.Invoke();
        }

        if (step == MotionStep.Done)
            Unlock();
        else if (now > stillSince + InactivityCounter || test.Left <= -(SelectedActivity == Typeaactivity.Shake ? settings.ShakeEnd : 0))
            Fail();
    }

    private T Of<T>(T ofShake, T ofLift, T ofTurn) => SelectedActivity switch
    {
        Typeaactivity.Shake => ofShake,
        Typeaactivity.Lift => ofLift,
        _ => ofTurn,
    };

    private void Begin()
    {
        test = SelectedActivity switch
        {
            Typeaactivity.Shake => new ShakeTest(settings),
            Typeaactivity.Lift => new LiftTest(settings),
            _ => new TurnTest(settings),
        };
        stillSince = Run.Clock.GameTime;
        startButton.Withdraw();
        Instruction.text = InstructionText;
        animator.art = still;
        ShowCount(true);
    }

    private void Unlock()
    {
        Play(Unlocked);
        CloseActivityTracker();
        UnlockMode?.Invoke();
    }

    // Every third time, and if it has hardly moved, another way is shown.
    private void Fail()
    {
        var isStill = test!.Count == 0;
        test = null;
        resetCounter++;
        Play(Failure);
        animator.art = Of(shake, lift, turn);
        Offer(NotEnough, Again);
        Failed?.Invoke();
        if (!isStill && resetCounter < FailuresToHint)
            return;

        resetCounter = 0;
        TrySomethingElse.Offer();
    }

    private void Offer(string instruction, string start)
    {
        (Instruction.text, ButtonText.text) = (instruction, start);
        ShowCount(false);
        startButton.Offer();
    }

    private void ShowCount(bool isShown)
    {
        UI_TextObject.Object.Shown = isShown && SelectedActivity != Typeaactivity.Wheel;
        GyroFillImage.Object.Shown = isShown && SelectedActivity == Typeaactivity.Wheel;
    }

    private void Play(Clip? sound) => Run.Sound.Play(sound);
}
