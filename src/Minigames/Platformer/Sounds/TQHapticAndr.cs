/*
 * Turns a kind of feedback into one line of text for Buzz.Shake: the enum's number picks a row of
 * a table, and CreateWaveform writes the row's times first, then its strengths.
 */
using System.Collections.Immutable;

namespace Lumenwise.Platformer.Sounds;

/// <summary>How a device shakes: for so long each time, so strongly, 0 to 255. It begins with a rest.</summary>
public readonly record struct TQFeedbackValues(ImmutableArray<int> amplitudes, ImmutableArray<long> milliseconds);

/// <summary>The patterns in which a device shakes.</summary>
public sealed class TQHapticAndr
{
    private static readonly TQFeedbackValues selected = new([0, 100], [0, 100]);

    /// <summary>
    /// The style's number is the index, so the rows must keep the order of the enum: Medium is 1
    /// and gives "0, 43 ms at 0, 180".
    /// </summary>
    private static readonly ImmutableArray<TQFeedbackValues> impacts =
    [
        new([0, 110], [0, 50]),
        new([0, 180], [0, 43]),
        new([0, 255], [0, 60]),
    ];

    /// <summary>
    /// Indexed in the same way: Success is 0, Warning 1, Error 2.
    /// </summary>
    private static readonly ImmutableArray<TQFeedbackValues> notifications =
    [
        new([0, 250, 0, 180], [0, 35, 65, 21]),
        new([255, 255, 255, 255, 255, 255], [0, 30, 40, 30, 50, 60]),
        new([0, 120, 0, 250], [0, 27, 45, 50]),
    ];

    public void NotificationFeedback(TQHapticNotificationFeedbackType type) => CreateWaveform(notifications[(int)type]);

    public void ImpactFeedback(TQHapticImpactFeedbackStyle style) => CreateWaveform(impacts[(int)style]);

    public void Selected() => CreateWaveform(selected);

    private static void CreateWaveform(TQFeedbackValues values) =>
        Buzz.Shake($"{string.Join(", ", values.milliseconds)} ms at {string.Join(", ", values.amplitudes)}");
}
