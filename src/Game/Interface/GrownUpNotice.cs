using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Interface;

/// <summary>Tells grown-ups, as the game begins, what only they can put right. It can be played all the same.</summary>
public sealed class GrownUpNotice : Component
{
    public required Panel panel;
    public required Label label;

    /// <summary>Said when nothing can be written where the player's files are.</summary>
    public required string notKept;

    /// <summary>Said when the settings of the cloud have a mistake. What it is follows.</summary>
    public required string wrongSettings;

    protected override void OnFirstFrame()
    {
        List<string> troubles = [];
        if (Run.DataFolder.Length > 0 && !Disk.HasRoom(Run.DataFolder))
            troubles.Add(notKept);
        if (GameCloud.FindMistake(Run) is { } mistake)
            troubles.Add($"{wrongSettings} {mistake}");
        if (troubles.Count == 0)
            return;

        label.text = string.Join("\n", troubles);
        panel.Open();
    }
}
