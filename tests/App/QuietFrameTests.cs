using Lumenwise.Engine.Scripts;
using Lumenwise.Game.MinigameHost;

namespace Lumenwise.Tests;

public sealed class QuietFrameTests
{
    // Seconds until everything in a scene was done once.
    private const double Beginning = 12;

    // The physics library leaves that for each body that it moves: something for each try to part things, and more for each edge that is near.
    private const int BytesABody = 400;

    private static readonly string content = TestRun.ContentFolder();

    public static TheoryData<string> SmallGames => [.. Directory.GetDirectories(Path.Combine(content, "bundles")).Select(game => Path.GetFileName(game))];

    /// <summary>With the knight, a guest, the whole interface and all that waits for something to happen.</summary>
    [Fact]
    public void A_frame_in_which_nothing_happens_leaves_no_garbage()
    {
        using var run = new Run(path => Read($"../tests/gallery/{path}") ?? Read(path), TestRun.Components);
        run.Random = new Random(1);
        run.Open("Stroll");
        run.Advance(8); // until everything was done once

        Assert.Equal(0, run.Garbage());
    }

    [Fact]
    public void No_scene_of_the_village_leaves_garbage_while_nobody_does_anything()
    {
        using var run = new Run(Read, TestRun.Components);

        Assert.Empty(Untidy(run, content));
    }

    [Theory]
    [MemberData(nameof(SmallGames))]
    public void No_scene_of_a_small_game_leaves_garbage_while_nobody_plays(string game)
    {
        using var player = new ScriptPlayer(game, $"game {game}", new Vocabulary().WithMinigames(), _ => new Run(Read, TestRun.Components));
        player.PlayAll();

        Assert.Empty(Untidy(player.Run, Path.Combine(content, "bundles", game)));
    }

    private static List<string> Untidy(Run run, string folder)
    {
        List<string> untidy = [];
        foreach (var scene in Directory.GetFiles(Path.Combine(folder, "scenes")).Select(file => Path.GetFileNameWithoutExtension(file)).Order(StringComparer.Ordinal))
        {
            run.Open(scene);
            run.Advance(Beginning);
            var limit = BytesABody * run.Root.FindAll<Body>().Count(body => body.movedBy == MovedBy.Physics && body.Velocity != Vector2.Zero);
            if (run.Garbage(limit) is var garbage && garbage > limit)
                untidy.Add($"{scene}: {garbage} bytes a frame, at most {limit}");
        }

        return untidy;
    }

    private static byte[]? Read(string path) => Path.Combine(content, path) is var file && File.Exists(file) ? File.ReadAllBytes(file) : null;
}
