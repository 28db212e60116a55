/*
 * Sizes the list to fit its children and lays them out in a row or column around its centre, once
 * the frame has ended.
 */
namespace Lumenwise.Minigames.WordWheel.Splash;

/// <summary>A list that is as long as its items.</summary>
public sealed class DynamicContentSize : Component
{
    public bool isVertical = true;

    /// <summary>In view points, as is the size.</summary>
    public float itemSpacing = 10;

    public float itemSize;

    [Callable]
    public void SetSizeAndChildern() => Start(Settle());

    private IEnumerator<Wait> Settle()
    {
        yield return Wait.FrameEnd;
        var (frame, children) = (Object.Frame!, Object.Children);
        if (children.Length == 0)
            yield break;

        var step = itemSpacing + itemSize;
        // There is a gap before, between and after the items. Three of 100 with gaps of 10 give 10
        // + 3 * 110 = 340, and their centres lie at 110, 0 and -110.
        var length = itemSpacing + step * children.Length;
        frame.Size = isVertical ? frame.Size with { Y = length } : frame.Size with { X = length };
        for (var i = 0; i < children.Length; i++)
        {
            var place = length / 2 - itemSpacing - itemSize / 2 - i * step;
            children[i].Scale = Vector3.One;
            children[i].Frame!.Size = isVertical ? new(frame.Size.X, itemSize) : new(itemSize, frame.Size.Y);
            children[i].Position = isVertical ? new(0, place, 0) : new(place, 0, 0);
        }
    }
}
