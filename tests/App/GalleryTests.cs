/*
 * Opens each scene of the gallery in a run of its own and checks that something is painted after
 * half a second. Files are looked for in the gallery first and then in the game's content, so a
 * gallery scene can use the game's pictures.
 */
namespace Lumenwise.Tests;

public sealed class GalleryTests
{
    public static TheoryData<string> Scenes => [.. Directory.GetFiles(Gallery("scenes")).Select(file => Path.GetFileNameWithoutExtension(file)!)];

    /// <summary>Draws every picture, letter and template that they use, as the window would have them drawn.</summary>
    [Theory]
    [MemberData(nameof(Scenes))]
    public void Every_scene_of_the_gallery_can_be_looked_at(string scene)
    {
        using var run = new Run(path => Read(Gallery(path)) ?? Read(Path.Combine(TestRun.ContentFolder(), path)), TestRun.Components);
        run.Drawing += () => { };

        run.Open(scene);
        run.Advance(0.5);

        Assert.True(run.Stage.Painting.Strokes.Length > 0);
    }

    private static string Gallery(string path) => Path.Combine(TestRun.ContentFolder(), "../tests/gallery", path);

    /// <summary>
    /// Null for a missing file lets the caller's ?? go on to the second folder.
    /// </summary>
    private static byte[]? Read(string path) => File.Exists(path) ? File.ReadAllBytes(path) : null;
}
