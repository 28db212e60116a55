namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>A tune that a child plays note by note. After a while of silence it begins anew.</summary>
internal sealed class Melody(params int[] notes)
{
    private const double Patience = 12; // game seconds

    private int next;
    private double playedAt;

    /// <summary>The number of the note that comes now.</summary>
    public int Next(double gameTime)
    {
        if (gameTime > playedAt + Patience)
            next = 0;
        playedAt = gameTime;
        var note = notes[next];
        next = (next + 1) % notes.Length;
        return note;
    }
}
