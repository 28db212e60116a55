using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Interface.Hud;

/// <summary>When what leads on is out of view, the edge of the picture glows towards it. A tap there sends the knight that way.</summary>
public sealed class EdgeSign : Component
{
    // In view points: where the sign may stand.
    private const float Highest = 430; // below the round buttons at both edges
    private const float Lowest = 500;

    private const float Distance = 1.4f; // units, from the thing's side
    private const double FadeTime = 0.25; // game seconds

    /// <summary>At the right edge as it is drawn. It is mirrored for the left one.</summary>
    public required GameObject sign;

    public required Group group;

    private bool isShown;

    /// <summary>He walks until the thing is well in view. There he stands beside it, and not before it.</summary>
    [Callable]
    public void GoThere()
    {
        if (FindFarThing() is not { } thing || Run.Newest<Player>() is not { } player)
            return;

        var ground = thing.Get<Hotspot>()?.walkTo is { } marker && marker.Exists() ? marker.Object.WorldPosition : thing.WorldPosition;
        var (here, middle, half) = (player.Object.WorldPosition.X, thing.WorldPosition.X, 0f);
        if (thing.Get<BoxCollider>() is { } collider)
            (middle, half) = (collider.Bounds.Middle.X, collider.Bounds.Size.X / 2);
        player.WalkTo(ground with { X = middle + Math.Clamp(here - middle, -half - Distance, half + Distance) });
    }

    protected override void OnLateFrame()
    {
        var thing = FindFarThing();
        if (thing is not null && Run.Stage.MainCamera is { } camera && Object.Canvas is { } canvas)
        {
            var at = camera.ToView(new Vector2(thing.WorldPosition.X, thing.WorldPosition.Y + 1));
            var isRight = at.X > camera.Size.X / 2;
            sign.Scale = new Vector3(isRight ? 1 : -1, 1, 1);
            sign.WorldPosition = new Vector3(canvas.FromView(new Vector2(isRight ? Run.Screen.Size.X : 0, Math.Clamp(at.Y, Highest, Lowest))), 0);
        }

        if (isShown == thing is not null)
            return;

        isShown = thing is not null;
        group.takesTouches = isShown;
        group.StopTweens();
        sign.Shown = true;
        group.TweenOpacity(isShown ? 1 : 0, FadeTime).Then(() => sign.Shown = isShown);
    }

    private GameObject? FindFarThing()
    {
        if (Run.Newest<Guide>() is not { Things: { Count: > 0 } things } || Run.Stage.MainCamera is not { } camera)
            return null;

        for (var i = 0; i < things.Count; i++) // "foreach" over an interface would leave garbage in each frame
            if (!things[i].Exists() || Guide.IsInView(things[i], camera))
                return null;

        return things[0];
    }
}
