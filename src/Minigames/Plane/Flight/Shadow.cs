namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Flight;

/// <summary>Lies beside whoever throws it, turned as he is, wherever he turns.</summary>
public sealed class Shadow : Component
{
    /// <summary>How far, in units of the world.</summary>
    public Vector2 fall = new(0.14f, -0.24f);

    protected override void OnLateFrame() => Object.WorldPosition = Object.Parent!.WorldPosition + new Vector3(fall, 0);
}
