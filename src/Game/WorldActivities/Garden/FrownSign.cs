using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>Stands beside the sign of a goal that wants a tree tickled: whoever walks off in the middle is led back to the frowns that are left.</summary>
public sealed class FrownSign : GuideSign
{
    private GameObject? far;

    public override GameObject Thing => far ?? Object;

    public override bool IsLit => far is not null;

    protected override void OnFrame() => far = Object.Get<GoalSign>() is { } sign && sign.goal == Run.Story.CurrentGoal ? FindFar() : null;

    private GameObject? FindFar()
    {
        if (Run.Stage.MainCamera is not { } camera)
            return null;

        foreach (var child in Object.Children)
            if (child.Get<FrownFaces>() is not null && !Guide.IsInView(child, camera))
                return child;

        return null;
    }
}
