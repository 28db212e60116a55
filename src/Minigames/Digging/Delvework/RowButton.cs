namespace Delvework;

/// <summary>One of the two big buttons. The digger turns as soon as the finger comes down, not when it is lifted.</summary>
public sealed class RowButton : Component
{
    public bool isUp;

    protected override void OnPress(Touch touch)
    {
        if (Run.Newest<Player>() is not { } player)
            return;

        if (isUp)
            player.Up();
        else
            player.Down();
    }
}
