namespace Lumenwise.Game.Media;

/// <summary>What a <see cref="MediaLoader"/> puts in place by itself.</summary>
public enum FileType { Sprite, Image, AudioClip, Animator, Prefab }

/// <summary>One of several files that a loader puts in place by itself.</summary>
public sealed class MultipleFileInfo
{
    public bool isSpriteSheet;
    public string spriteSheetName = "";
    public string fileName = "";
}
