namespace Lumenwise.Game.Journal;

/// <summary>Its label tells what the game was built from, if anybody knew.</summary>
public sealed class CommitText : Component
{
    protected override void OnCreated() => Object.Get<Label>()!.text = Edition.Commit;
}
