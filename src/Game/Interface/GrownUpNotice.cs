using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Interface;

/// <summary>Tells grown-ups on the title what only they can put right. It can be played all the same.</summary>
public sealed class GrownUpNotice : Component
{
    public required Panel panel;
    public required Label label;

    /// <summary>Said when nothing can be written where the player's files are.</summary>
    public required string notKept;

    /// <summary>Said when the settings of the cloud have a mistake. What it is follows.</summary>
    public required string wrongSettings;

    /// <summary>Said when the game has come back here because one of its own files can't be read just now.</summary>
    public required string notRead;

    /// <summary>The player didn't ask to come back here.</summary>
    public void TellNotRead() => Tell(notRead);

    protected override void OnFirstFrame()
    {
        if (Run.DataFolder.Length > 0)
            Start(LookForRoom(Run.DataFolder));
        if (GameCloud.FindMistake(Run) is { } mistake)
            Tell($"{wrongSettings} {mistake}");
    }

    private IEnumerator<Wait> LookForRoom(string folder)
    {
        var hasRoom = Run.Disk.ReadInTurn(() => Disk.HasRoom(folder));
        yield return hasRoom;
        if (!hasRoom.Result)
            Tell(notKept);
    }

    private void Tell(string trouble)
    {
        label.text = panel.Object.Shown ? $"{label.text}\n{trouble}" : trouble;
        panel.Open();
    }
}
