namespace Lumenwise.Engine.Interface;

/// <summary>Fills its frame with its colour: over a scene behind a panel, for instance.</summary>
public sealed class Shade : Drawn
{
    public override Box Bounds => Object.Frame?.Box ?? default;

    protected internal override void Paint(Pen pen) => pen.Draw(null, Bounds, colour);
}
