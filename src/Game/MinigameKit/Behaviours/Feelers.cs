namespace Lumenwise.Game.MinigameKit.Behaviours;

/// <summary>What somebody who walks by himself feels around him.</summary>
internal static class Feelers
{
    private const float Skin = 0.1f; // so far beyond himself, in units

    extension(Component walker)
    {
        /// <summary>Whether something of another layer is right there, on that side of him.</summary>
        public bool Feels(Vector2 side, int exceptLayer)
        {
            var half = walker.Object.Get<BoxCollider>()!.Bounds.Size / 2;
            Vector2 from = walker.Object.WorldPosition.Flat;
            var reach = Math.Abs(Vector2.Dot(side, half)) + Skin;
            return walker.Run.Physics.Ray(from, from + side * reach).Exists(hit => hit.Collider.Object.Layer != exceptLayer);
        }

        /// <summary>Looks the way he goes, if he is drawn looking to the left or to the right.</summary>
        public void TurnTo(bool mirrored)
        {
            var scale = walker.Object.Scale;
            if (scale.X < 0 != mirrored)
                walker.Object.Scale = scale with { X = -scale.X };
        }
    }
}
