namespace Corvane.Kindling.SpriteSystem;

/// <summary>A row of pictures that follow each other.</summary>
public abstract class SpriteAnimation : Component
{
    /// <summary>Where it is: the nearest whole number is the picture that is seen.</summary>
    public float frame;

    /// <summary>Pictures in a second. Below 0 it goes backwards.</summary>
    public float speed = 25;

    /// <summary>None for the one on the same object.</summary>
    public Picture? spriteRenderer;

    public List<Art> sprites = [];

    protected int Last => sprites.Count - 1;

    protected override void OnCreated()
    {
        spriteRenderer ??= Object.Get<Picture>();
        Show();
    }

    /// <summary>Shows the picture of this moment, and goes on.</summary>
    protected void Step()
    {
        Show();
        frame += speed * (float)Run.Clock.FrameTime;
    }

    protected void Show()
    {
        if (sprites.Count > 0)
            spriteRenderer?.art = sprites[(int)MathF.Round(frame)];
    }
}
