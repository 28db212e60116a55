/*
 * Shows that a scene changes its text, picture and tiles when MinigamesManager.MinigameVersion
 * changes. The scene holds a label, a sprite and a tile map, each with a MinigamesMediaManager
 * that lists its media in order of version. The test sets the static version, lets one frame pass
 * and reads the result through the local Seen.
 */
namespace Lumenwise.Tests.Game;

public sealed class MinigameMediaTests
{
    [Fact]
    public void Each_version_has_its_own_media()
    {
        using var run = TestRun.Scene(
            """
            {
              "name": "Game",
              "children": [
                { "name": "Sign", "Label": {}, "MinigamesMediaManager": { "mediaInfo": { "MediaType": "TextLabel", "text": [ "Sea", "Wood", "Ice" ] } } },
                { "name": "Star", "Picture": {}, "MinigamesMediaManager": { "mediaInfo": { "MediaType": "Sprite", "sprites": [ "look#a", "look#b" ] } } },
                {
                  "name": "Ground", "TileMap": { "tiles": [ "earth", "grass" ], "rows": [ "ge", "ee" ] },
                  "MinigamesMediaManager": { "mediaInfo": { "MediaType": "TileMap", "tilesInfo": [ { "sprites": [ "look#a", "look#b" ] }, { "sprites": [ "look#b", "look#a" ] } ] } }
                }
              ]
            }
            """,
            ("art/look.svg", """<svg viewBox="0 0 20 10"><g id="a" data-box="0 0 10 10"/><g id="b" data-box="10 0 10 10"/></svg>"""),
            ("tiles/earth", """{ "letter": "e" }"""),
            ("tiles/grass", """{ "letter": "g" }"""));

        Assert.Equal("Sea look#a look#a look#b", Seen());

        run.Do(() => MinigamesManager.MinigameVersion = MinigamesVersion.Version2);
        run.Frame(0.02);
        Assert.Equal("Wood look#b look#b look#a", Seen());

        run.Do(() => MinigamesManager.MinigameVersion = MinigamesVersion.Version3);
        run.Frame(0.02);
        Assert.Equal("Ice look#b look#b look#a", Seen()); // what isn't there stays

        // Reads column 0 from the bottom up: y -2 lies in the row "ee" and is earth, y -1 lies in
        // "ge" and is grass. The first tilesInfo entry belongs to earth, so version 2 turns look#a
        // look#b into look#b look#a.
        string Seen()
        {
            var ground = run.Get<TileMap>("Ground");
            return $"{run.Get<Label>("Sign").text} {run.Get<Picture>("Star").art} {ground[0, -2]!.art} {ground[0, -1]!.art}";
        }
    }
}
