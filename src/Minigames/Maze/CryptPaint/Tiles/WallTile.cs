namespace Mirewold.CryptPaint.Tiles;

/// <summary>A piece of wall. Its quarters are for whoever draws a stage: in the game the walls look as their neighbours tell them to.</summary>
public sealed class WallTile : BaseTileBehaviour
{
    public Picture? m_TopLeftRenderer;
    public Picture? m_TopRightRenderer;
    public Picture? m_DownLeftRenderer;
    public Picture? m_DownRightRenderer;

    public override void Configure()
    {
        foreach (var quarter in (ReadOnlySpan<Picture?>)[m_TopLeftRenderer, m_TopRightRenderer, m_DownLeftRenderer, m_DownRightRenderer])
            quarter?.art = null;
    }
}
