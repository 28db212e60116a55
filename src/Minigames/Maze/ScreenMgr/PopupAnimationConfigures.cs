/*
 * Holds the places, times and curves that GUIBasePopup slides by: from startPos to endPos, and the
 * same way back.
 */
using Curve = Lumenwise.Engine.Animation.Curve;

namespace ScreenMgr;

/// <summary>How popups slide in and out.</summary>
[Folder("popups")]
public sealed class PopupAnimationConfigures : Asset
{
    public Vector2 startPos = new(0, 1200);
    public Vector2 endPos;
    public required Curve animInEase;
    public required Curve animOutEase;
    public double animInTime = 0.7;
    public double animOutTime = 0.25;
}
