namespace Lumenwise.Engine.Input;

/// <summary>What a device feels of its own movement.</summary>
[Flags]
public enum MotionSensors { None = 0, Accelerometer = 1, Gyroscope = 2 }
