namespace Lumenwise.Game.WorldState.Messages;

/// <summary>Gives messages something to call: up to five pieces of the story of this scene, and up to five shared ones.</summary>
public sealed class ObjectBroadcastMessages : Component
{
    public ActionList? interaction1, interaction2, interaction3, interaction4, interaction5;
    public ActionList? actionList1, actionList2, actionList3, actionList4, actionList5;

    [Callable] public void RunInteraction1() => interaction1?.Play();
    [Callable] public void RunInteraction2() => interaction2?.Play();
    [Callable] public void RunInteraction3() => interaction3?.Play();
    [Callable] public void RunInteraction4() => interaction4?.Play();
    [Callable] public void RunInteraction5() => interaction5?.Play();
    [Callable] public void RunActionList1() => actionList1?.Play();
    [Callable] public void RunActionList2() => actionList2?.Play();
    [Callable] public void RunActionList3() => actionList3?.Play();
    [Callable] public void RunActionList4() => actionList4?.Play();
    [Callable] public void RunActionList5() => actionList5?.Play();
}
