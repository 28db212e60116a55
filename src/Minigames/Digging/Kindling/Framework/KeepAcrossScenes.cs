namespace Corvane.Kindling.Framework;

/// <summary>Its object stays until the player leaves the game.</summary>
public sealed class KeepAcrossScenes : Component
{
    public bool keepAcrossScenes = true;

    protected override void OnCreated()
    {
        if (keepAcrossScenes)
            Object.Lives = Lives.Visit;
    }
}
