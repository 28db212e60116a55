namespace Lumenwise.Minigames.BallThrowing.Course;

/// <summary>A plate that shows what lies on it: nothing, the ball, or something else.</summary>
public sealed class ChangeMaterial : Component
{
    public List<Art> mat = [];

    protected override void OnFirstFrame() => Show(0);

    protected override void OnContactStay(Contact contact) => Show(contact.Other.Body.Object.Tag == "Player" ? 1 : 2);

    protected override void OnContactEnd(Contact contact) => Show(0);

    private void Show(int look) => Object.Parent!.Get<Picture>()!.art = mat[look];
}
