/*
 * Switches gravity and the layer tables of 2D and 3D physics when a game or the village takes
 * over. SetPhysics clears the 3D table, then the branch for the game turns on what it needs. The
 * 2D table is cleared only for Pebbleworks, so ReturnToMainGame restores it after that game with
 * EnableDefaultPhysics2DLayers.
 */
using System.Collections.Immutable;

namespace Lumenwise.Game.MinigameHost;

// Gravity, and which layers meet: each game has its own.
public sealed partial class MinigamesManager
{
    private static readonly Vector2 usualGravity = new(0, -9.81f);

    // Layers without a name. Their own switches stay as they are.
    private static readonly ImmutableArray<int> nameless = [3, 6, 7];

    private static readonly ImmutableArray<Layer> hidden = [Layer.BigPlayer, Layer.SmallPlayer, Layer.SmallRing, Layer.ThornRay, Layer.SubWater];

    private static readonly ImmutableArray<(Layer, Layer)> hopscapePairs =
    [
        (Layer.Default, Layer.UI), (Layer.NavMesh, Layer.ThornRay), (Layer.BackgroundImage, Layer.ThornRay), (Layer.DistantHotspot, Layer.ThornRay),
        (Layer.ThornRay, Layer.BigPlayer), (Layer.ThornRay, Layer.SmallPlayer), (Layer.ThornRay, Layer.SmallRing), (Layer.ThornRay, Layer.ThornRay),
    ];

    /// <summary>How many layers are switched: all below this number.</summary>
    public int totalLayers = 21;

    /// <summary>
    /// With 21 layers these are 0 to 2, 4, 5 and 8 to 20. Only rows are filtered: loops over
    /// columns still write 3, 6 and 7 in a named row.
    /// </summary>
    private IEnumerable<int> NamedLayers => Enumerable.Range(0, totalLayers).Except(nameless);

    /// <summary>Puts a game's physics in force, until those of another one are.</summary>
    public void SetPhysics(Games game)
    {
        // Must come first, as the matrix methods for single games only turn pairs on.
        DisableAllLayers(disable: true, isPhysics2D: false);
        switch (game)
        {
            // No 3D layers meet here, while gravity and the 2D table stay as the last game left
            // them.
            case Games.Tinyquest or Games.Blockhop:
                break;

            case Games.Hopscape:
                Run.Physics.Gravity = new Vector2(0, -15);
                HopscapeLayerCollisionMatrix();
                break;

            case Games.Pebbleworks:
                Run.Physics.Gravity = usualGravity;
                DisableAllLayers(disable: true, isPhysics2D: true);
                PebbleworksLayerCollisionMatrix();
                break;

            default:
                Run.Physics.Gravity = usualGravity;
                // Only turns the screen upright; ReturnToMainGame turns it back.
                if (IsPortrait(game))
                    ChangeScreenOrientation(isPortrait: true);
                EnableDefaultPhysicsLayers();
                break;
        }
    }

    public void DisableAllLayers(bool disable, bool isPhysics2D)
    {
        var layers = isPhysics2D ? Run.Physics.Layers : Run.Physics3D.Layers;
        foreach (var row in NamedLayers)
            for (var column = 0; column < totalLayers; column++)
                layers[row, column] = !disable;
    }

    public void EnableDefaultPhysicsLayers()
    {
        // Everything goes on first, for the exceptions below would otherwise be overwritten.
        DisableAllLayers(disable: false, isPhysics2D: false);
        var layers = Run.Physics3D.Layers;
        foreach (var row in NamedLayers.Where(row => row <= (int)Layer.ThornRay))
            foreach (var column in hidden)
                layers[row, (int)column] = false;
        layers[(int)Layer.BigPlayer, (int)Layer.BigPlayer] = false;
    }

    public void EnableDefaultPhysics2DLayers()
    {
        DisableAllLayers(disable: false, isPhysics2D: true);
        Run.Physics.Layers[(int)Layer.SmallRing, (int)Layer.SmallPlayer] = false;
    }

    public void HopscapeLayerCollisionMatrix()
    {
        foreach (var (row, column) in hopscapePairs)
            Run.Physics3D.Layers[(int)row, (int)column] = true;
    }

    public void PebbleworksLayerCollisionMatrix()
    {
        // Row 4 with column 19 is turned on, and so is 18 with 20, but row 19 with column 4 is not
        // written.
        foreach (var row in NamedLayers)
            for (var column = 0; column < totalLayers; column++)
                if (row < 6 && column is < 6 or >= 18 and <= 20 || row is >= 18 and <= 20 && column is >= 18 and <= 20)
                    Run.Physics3D.Layers[row, column] = Run.Physics.Layers[row, column] = true;
    }
}
