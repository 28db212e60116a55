/*
 * Passes three triggers to the Animator on the same object; TQChapter chooses which one and when.
 */
namespace Lumenwise.Platformer.Map;

/// <summary>The padlock before the next chapter.</summary>
public sealed class TQLock : Component
{
    public void Idle() => Fire("idle");
    public void Unlock() => Fire("unlock");
    public void UnlockInstant() => Fire("instant_unlock");

    private void Fire(string trigger) => Object.Get<Animator>()!.Fire(trigger);
}
