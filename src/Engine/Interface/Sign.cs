namespace Lumenwise.Engine.Interface;

/// <summary>A little picture on a button or a row, beside its label. The margin tells where.</summary>
public sealed class Sign : Image
{
    public Sign() => keepsShape = true;
}
