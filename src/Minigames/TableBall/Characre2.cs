using Microsoft.Xna.Framework.Input;

namespace com.driftwing.minigames.pingpongball;

/// <summary>The second child's bat, in the upper half.</summary>
public sealed class Characre2 : HandBat
{
    private protected override Keys Left => Keys.A;
    private protected override Keys Right => Keys.D;

    private protected override bool IsMine(float y) => y > centerPosY;
}
