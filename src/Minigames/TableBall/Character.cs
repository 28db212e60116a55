using Microsoft.Xna.Framework.Input;

namespace com.driftwing.minigames.pingpongball;

/// <summary>The first child's bat, in the lower half.</summary>
public sealed class Character : HandBat
{
    private protected override Keys Left => Keys.Left;
    private protected override Keys Right => Keys.Right;

    private protected override bool IsMine(float y) => y < centerPosY;
}
