namespace Brightfold.Lumenwise.Minigames.ZaviFlies.CameraController;

/// <summary>Always has the plane in its middle.</summary>
public sealed class CameraController : Component
{
    /// <summary>What is to be seen of it: that goes on in every frame.</summary>
    public required GameObject player;

    protected override void OnLateFrame()
    {
        if (ZaviFliesGameManager.Instance.GameState == GameState.Playing)
            Object.Position = player.WorldPosition with { Z = Object.Position.Z };
    }
}
