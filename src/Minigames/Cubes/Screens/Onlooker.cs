namespace Lumenwise.Minigames.Cubes.Screens;

/// <summary>The knight beside the table is glad of each cube that grows.</summary>
public sealed class Onlooker : Component
{
    protected override void OnFirstFrame() =>
        Merging.Instance.Merged += () => Object.Get<Animator>()!.Play(Merging.Instance.IsWon ? "dance" : "hop", anew: true);
}
