using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Interface;

/// <summary>Tells grown-ups on the title what only they can put right. It can be played all the same.</summary>
public sealed class GrownUpNotice : Component
{
    private const string SilenceKey = "IsSilenceTold";

    public required Panel panel;
    public required Label label;

    /// <summary>Said when nothing can be written where the player's files are.</summary>
    public required string notKept;

    /// <summary>Said when the settings of the cloud have a mistake. What it is follows.</summary>
    public required string wrongSettings;

    /// <summary>Said when the game has come back here because one of its own files can't be read just now.</summary>
    public required string notRead;

    /// <summary>Said once, where the game can never be heard.</summary>
    public required string notHeard;

    /// <summary>The player didn't ask to come back here.</summary>
    public void TellNotRead() => Tell(notRead);

    /// <summary>Whoever plays on in silence knows why, and isn't told at each start.</summary>
    public void TellNotHeard()
    {
        Run.Log.Write(notHeard, LogType.Warning);
        if (Run.Preferences.GetBool(SilenceKey))
            return;

        Run.Preferences.Set(SilenceKey, true);
        Tell(notHeard);
    }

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
