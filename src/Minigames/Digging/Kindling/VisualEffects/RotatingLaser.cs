using Corvane.Kindling.SpriteSystem;

namespace Corvane.Kindling.VisualEffects;

/// <summary>A beam that goes round, clockwise. Players had better not be in its way.</summary>
public sealed class RotatingLaser : Component
{
    // So near is a hit.
    private const float Radius = 0.15f;

    public enum TargetType { Player, Enemy }

    /// <summary>Turns with this object. Its pivot is where it begins.</summary>
    public Picture? beam;

    /// <summary>In degrees a second.</summary>
    public float speed = 25;

    public TargetType targetType;

    protected override void OnLateFrame()
    {
        if (beam is not { Enabled: true, art: { } art })
            return;

        Object.Turn -= speed * (float)Run.Clock.FrameTime;
        if (targetType != TargetType.Player)
            return;

        var place = beam.Object.WorldPlace;
        var end = place.Position + Math2DHelpers.Way(MathHelper.ToRadians(place.Turn)) * (art.Size.X / Art.PixelsPerUnit * place.Scale.X);
        foreach (var player in PlayersGroup.list)
            if (player.Object.IsActive && Meets(Object.WorldPosition, end, player.Object.WorldPosition)
                && player.Object.Get<CollisionData>() is { isMarkedForDeath: false, indestructible: false } hit)
                hit.OnStructuralFailure(null);
    }

    private static bool Meets(Vector3 from, Vector3 to, Vector3 point)
    {
        var (way, apart) = (to - from, point - from);
        var length = way.Length();
        if (length == 0)
            return apart.Length() <= Radius;

        var along = Vector3.Dot(apart, way) / length;
        return along >= -Radius && along <= length + Radius && MathF.Abs(way.Flat.Cross(apart.Flat)) / length <= Radius;
    }
}
