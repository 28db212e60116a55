namespace Lumenwise.Game.SpellLearning.Fracture;

/// <summary>How a word and its sentences fall apart.</summary>
public sealed class FractureGameDetails
{
    /// <summary>They don't: the doors ask plain questions.</summary>
    public bool FollowV1;

    /// <summary>Game seconds in which a hint shows the solution.</summary>
    public float HintWaitTime = 3;

    public bool CanSpellFracture = true;
    public bool CanSentanceFracture = true;

    /// <summary>The word falls over in one piece.</summary>
    public bool WholeWordFracture;

    /// <summary>How often a piece that is put down begins to wobble: 0 never, 1 always.</summary>
    public float PercentageSentanceFracture;

    public Clip? FracturingSound;
    public Clip? SuccessSound;
    public Clip? Hint;
    public Clip? Manipulated;
    public Clip? Picked;
    public Clip? Droped_In_box;
    public Clip? AudioVo_SpellFracture;
    public Clip? SentanceInstructions;
    public Clip? SentanceFactureVO;
    public Clip? SwapSound;
    public Clip? HookSfx;
    public bool TextHintEnable = true;
    public bool VoHintEnable = true;
    public bool TutorialVoEnable = true;

    /// <summary>The voices explain without being asked.</summary>
    public bool automaticTutorial;
}
