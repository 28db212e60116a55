using System.Collections.Frozen;

namespace Lumenwise.Game.WorldActivities.Locks;

/// <summary>Pieces of locks aren't tinted, but painted in several colours: the one in a record picks the piece.</summary>
internal static class Pots
{
    private static readonly FrozenDictionary<Color, string> names = new Dictionary<Color, string>
    {
        [Colours.Of(0xea5b43ff)] = "coral",
        [Colours.Of(0xffc549ff)] = "honey",
        [Colours.Of(0x3aa99dff)] = "teal",
        [Colours.Of(0x62b4d4ff)] = "sky",
        [Colours.Of(0x7db14dff)] = "leaf",
        [Colours.Of(0xa8a2c4ff)] = "stone",
        [Colours.Of(0xa2684cff)] = "wood",
        [Colours.Of(0xffd0a0ff)] = "paper",
    }.ToFrozenDictionary();

    /// <param name="piece">"bolt-knob" for the bolt's knob in this colour.</param>
    /// <param name="state">What the picture's name ends with, if there are several.</param>
    public static Art Piece(this Run run, string piece, Color colour, string state = "")
    {
        var name = $"items/locks#{piece}-{names.GetValueOrDefault(colour, "?")}{state}";
        return run.Content.Find<Art>(name) ?? throw new ContentException($"There is no {name} for {colour}.");
    }
}
