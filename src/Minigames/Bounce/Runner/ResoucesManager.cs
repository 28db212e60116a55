/*
 * Loads the ball names and two pictures for each when the component is created, into static
 * collections from which InventoryController builds its buttons. A missing list or picture ends
 * the loading with a ContentException.
 */
using System.Text.Json;

namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>All balls that there are, with their pictures.</summary>
public sealed class ResoucesManager : Component
{
    private const string Data = "Skipstone/Shop/data.json";
    private const string Pictures = "minigames/bounce/skins#";

    private static readonly PerVisit<Dictionary<string, Art>> sprites = new(static () => []);
    private static readonly PerVisit<List<string>> balls = new(static () => []);

    /// <summary>In which colour each one bursts.</summary>
    public Dictionary<string, Color> colours = [];

    /// <summary>"ball8_1" stays upright, "ball8_2" turns within it.</summary>
    public static Dictionary<string, Art> spriteDict => sprites.Value;

    /// <summary>In the order of the shop.</summary>
    public static List<string> ballDic => balls.Value;

    /// <summary>
    /// A ball without an entry bursts white.
    /// </summary>
    public Color ColourOf(string ball) => colours.GetValueOrDefault(ball, Color.White);

    protected override void OnCreated()
    {
        foreach (var name in JsonSerializer.Deserialize<List<string>>(Run.Content.Read(Data) ?? throw new ContentException($"There is no {Data}."))!)
        {
            // A name that is already loaded is passed over: Add would throw on the same key, and
            // ballDic would hold the ball twice.
            if (spriteDict.ContainsKey($"{name}_1"))
                continue;

            foreach (var part in (ReadOnlySpan<string>)[$"{name}_1", $"{name}_2"])
                spriteDict.Add(part, Run.Content.Find<Art>(Pictures + part) ?? throw new ContentException($"There is no picture of \"{part}\"."));
            ballDic.Add(name);
        }
    }
}
