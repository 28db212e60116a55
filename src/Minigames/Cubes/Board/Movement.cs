using System.Globalization;

namespace Lumenwise.Minigames.Cubes.Board;

/// <summary>A cube with a number. Two of one number become the next one.</summary>
public sealed class Movement : Sliding
{
    private const double JoinTime = 0.08;
    private const double HopTime = 0.1;
    private const float HopHeight = 0.2f;

    private static readonly Vector3 squashed = new(1.15f, 0.85f, 1);

    public required Label label;
    public required Picture block;

    /// <summary>Flashes under it when it grows, then sparks over it.</summary>
    public required GameObject flash;

    public required GameObject sparks;

    public int NumberName { get; private set; }

    /// <summary>It slides the rest of the way into the one that it has run into, and is no more.</summary>
    internal void JoinWith(Movement other)
    {
        look.StopTweens();
        look.MoveTo(other.Object);
        look.TweenPosition(new Vector3(0, 0, 0.001f), JoinTime).Eased(Ease.Linear).Then(look.Destroy);
        Object.Destroy();
        other.MergeTransform();
    }

    /// <summary>It becomes the next number, and hops.</summary>
    public void MergeTransform()
    {
        ShowNumber(NumberName + 1);
        Merging.Instance.CubesCountreduces();
        AudioManagerCube.instance.Play("Merge");

        StandStill();
        look.TweenScale(squashed, HopTime).After(JoinTime).Yoyo(2);
        look.TweenY(HopHeight, HopTime).After(JoinTime + 2 * HopTime).Yoyo(2);
        Start(Glow());
    }

    internal void Wobble()
    {
        StandStill();
        look.TweenScale(squashed, HopTime).Yoyo(2);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        ShowNumber(int.Parse(label.text ?? "", CultureInfo.InvariantCulture));
        Piece.Number = NumberName;
    }

    private void ShowNumber(int number)
    {
        NumberName = number;
        Object.Name = label.text = number.ToString(CultureInfo.InvariantCulture);
        block.art = Merging.Instance.NumberColor[number - 1];
    }

    private void StandStill()
    {
        look.StopTweens();
        (look.Position, look.Scale, look.Turn) = (Vector3.Zero, Vector3.One, 0);
    }

    private IEnumerator<Wait> Glow()
    {
        flash.Shown = true;
        yield return Wait.Seconds(HopTime);
        (flash.Shown, sparks.Shown) = (false, true);
        yield return Wait.Seconds(HopTime);
        sparks.Shown = false;
    }
}
