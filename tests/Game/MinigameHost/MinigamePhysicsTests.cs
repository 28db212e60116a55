/*
 * Checks what MinigamesManager.SetPhysics does to gravity, screen orientation and the layer
 * switches of both physics worlds, one row per game. Count boils a layer table down to one number
 * that the row can state.
 */
namespace Lumenwise.Tests.Game;

public sealed class MinigamePhysicsTests
{
    private const int Layers = 21;

    // Pairs of named layers that meet, in the world and in the second one.
    [Theory]
    [InlineData(Games.Lumenwise, -9.81f, false, 224, 165)]
    [InlineData(Games.Mazeholt, -9.81f, true, 224, 165)]
    [InlineData(Games.Hopscape, -15, false, 224, 8)]
    [InlineData(Games.Pebbleworks, -9.81f, false, 41, 41)]
    [InlineData(Games.Tinyquest, -1, false, 224, 0)]
    public void Each_game_has_its_own_physics(Games game, float gravity, bool isPortrait, int pairs, int pairs3D)
    {
        using var run = World.Start();
        var host = run.Scenes.Current.Add(new MinigamesManager());
        // Tinyquest expects just this value afterwards; the other rows expect a different one.
        run.Physics.Gravity = new Vector2(0, -1);

        run.Do(() => host.SetPhysics(game));

        Assert.Equal((gravity, isPortrait), (run.Physics.Gravity.Y, run.Screen.IsPortrait));
        Assert.Equal((pairs, pairs3D), (Count(run.Physics.Layers), Count(run.Physics3D.Layers)));
    }

    /// <summary>
    /// Visits each unordered pair once, a layer with itself included: 21 * 22 / 2 = 231. The six
    /// pairs within 3, 6 and 7 are left out, so 225 is the highest possible result.
    /// </summary>
    private static int Count(LayerSwitches layers) => (
        from one in Enumerable.Range(0, Layers)
        from other in Enumerable.Range(one, Layers - one)
        where (one is not (3 or 6 or 7) || other is not (3 or 6 or 7)) && layers[one, other]
        select one).Count();
}
