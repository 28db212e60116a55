namespace Lumenwise.Game.Reading;

/// <summary>Reads aloud what the child asks for.</summary>
public sealed class TextToSpeechManager : Component
{
    private static readonly PerRun<bool> currentState = new();

    /// <summary>Whether the line on screen may be read aloud.</summary>
    public static ref bool CurrentState => ref currentState.Value;
}
