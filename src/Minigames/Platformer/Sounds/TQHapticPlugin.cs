/*
 * Stands between the game and the patterns: each call writes a line to the log, then hands its
 * value on to the TQHapticAndr held here.
 */
namespace Lumenwise.Platformer.Sounds;

/// <summary>
/// These numbers are indexes into impacts in TQHapticAndr; a new member needs a row there.
/// </summary>
public enum TQHapticImpactFeedbackStyle { Light, Medium, Heavy }

public enum TQHapticNotificationFeedbackType { Success, Warning, Error }

/// <summary>Lets the device answer in the hand.</summary>
public sealed class TQHapticPlugin : Component
{
    private readonly TQHapticAndr android = new();

    public static TQHapticPlugin instance => Run.Current.Newest<TQHapticPlugin>()!;

    public void NotificationFeedback(TQHapticNotificationFeedbackType type)
    {
        Run.Log.Write($"HAPTIC_TEST {nameof(NotificationFeedback)} {type}");
        android.NotificationFeedback(type);
    }

    public void ImpactFeedback(TQHapticImpactFeedbackStyle style)
    {
        Run.Log.Write($"HAPTIC_TEST {nameof(ImpactFeedback)} {style}");
        android.ImpactFeedback(style);
    }

    public void Selected()
    {
        Run.Log.Write($"HAPTIC_TEST {nameof(Selected)}");
        android.Selected();
    }
}
