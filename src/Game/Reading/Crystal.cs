namespace Lumenwise.Game.Reading;

/// <summary>A stone that holds a wizard's tale.</summary>
public sealed class Crystal : Component
{
    public bool isWizardsTaleActivated;
    public bool isWizardsTaleComplete;
}
