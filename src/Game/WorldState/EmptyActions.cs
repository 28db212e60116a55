namespace Lumenwise.Game.WorldState;

/// <summary>Stands in older lists. It does nothing.</summary>
[Title("Set Email Address")]
public sealed class ActionSetEmail : AdventureAction
{
    protected override void Act() { }
}

/// <summary>Stands in older lists. It does nothing.</summary>
[Title("Set Notification Timer Data")]
public sealed class ActionSetNotificationTimer : AdventureAction
{
    public int notificationIndex;
    public int days;
    public int hours;
    public int minutes;
    public int seconds;

    protected override void Act() { }
}
