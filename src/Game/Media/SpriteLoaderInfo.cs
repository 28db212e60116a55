namespace Lumenwise.Game.Media;

/// <summary>Names a picture: one of a sheet, which is an art file, or one by its full name, such as "magic/vignette-things#nest".</summary>
public sealed class SpriteLoaderInfo
{
    public bool isSpriteSheet;
    public string spriteSheetName = "";
    public string spriteName = "";

    internal string ArtName => isSpriteSheet ? $"{spriteSheetName}#{spriteName}" : spriteName;
}
