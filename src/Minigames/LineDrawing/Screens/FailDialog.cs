namespace om.driftwing.minigames.inkreachphysics.Screens;

/// <summary>The drop has left the sheet.</summary>
public sealed class FailDialog : Component
{
    public required DropPanel panel;

    public void show()
    {
        Object.Shown = true;
        panel.Open();
    }
}
