namespace Lumenwise.Game.SpellLearning.Reveal;

/// <summary>What the child does with the device.</summary>
public enum TypeOfTactile { Shake, Throw, Gyro }

/// <summary>One of several movements.</summary>
public sealed class ComboTactileParameter
{
    public TypeOfTactile TactileEffect;
    public TactileParameters TactileDetails = new();
}

/// <summary>How a word is shaken, turned or lifted free. Times are game seconds, strengths are multiples of the earth's pull.</summary>
public sealed class TactileParameters
{
    public float ShakeDetectionThreshold = 2.5f;
    public float MinShakeInterval = 10;
    public float ShakeEnd = 5;
    public int ShakeTimes = 10;
    public Clip? Instructions_Shake;
    public string Title_Shake = "";
    public string Instruction_Shake = "Shake";
    public string ButtonText_Shake = "Start";

    public float minGyroTime = 15;
    public int RotationTime = 3;

    /// <summary>In degrees: here the wheel is empty, and there it is full.</summary>
    public float MinWheelValue = 1;

    public float MaxWheelValue = 45;
    public Clip? Instructions_Wheel;
    public string Title_Wheel = "";
    public string Instruction_Wheel = "Rotate";
    public string ButtonText_Wheel = "Start";

    public float MoveUpthreshold = 1;
    public float ThrowTimer = 0.5f;
    public int ThrownTimes = 5;
    public float MaxThrowTimer = 25;
    public Clip? Instructions_Lift;
    public string Title_Lift = "";
    public string Instruction_Lift = "Lift";
    public string ButtonText_Lift = "Start";
}
