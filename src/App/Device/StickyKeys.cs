using Microsoft.Xna.Framework.Input;

namespace Lumenwise.App.Device;

/// <summary>
/// Who types with one hand presses Ctrl, lets go of it, and then presses V. On X11 only X itself tells that Ctrl still counts; Windows holds it down for him.
/// </summary>
internal sealed unsafe class StickyKeys(Action<Keys, bool> take)
{
    // What X says of a key that goes down, and where it tells which others count.
    private const int Press = 2, CountAt = 80;

    // Where SDL tells which of them are held.
    private const int HeldAt = 24;

    private static readonly (Keys Key, int ForX, int ForSdl)[] all = [(Keys.LeftShift, 1, 3), (Keys.LeftControl, 4, 0xc0)];

    private readonly List<Keys> stuck = [];
    private int counting;

    /// <param name="happened">Any of SDL's events.</param>
    public void Hear(byte* happened)
    {
        var told = Sdl.Told(happened, Sdl.WindowSystem.X11);
        if (told is not null && *(int*)told == Press)
            counting = *(int*)(told + CountAt);
    }

    /// <summary>A key goes down. What counts for it does so first.</summary>
    public void Settle(byte* happened)
    {
        foreach (var (key, forX, forSdl) in all)
            if ((counting & forX) != 0 && (*(ushort*)(happened + HeldAt) & forSdl) == 0)
            {
                take(key, true);
                stuck.Add(key);
            }

        counting = 0;
    }

    /// <summary>Once a frame: by now the key has been heard.</summary>
    public void Look()
    {
        foreach (var key in stuck)
            take(key, false);
        stuck.Clear();
    }
}
