using System.Text;
using System.Text.RegularExpressions;
using Lumenwise.Game.Media;
using Lumenwise.Game.WorldState.Counts;

namespace Lumenwise.Game.Reading.Letters;

/// <summary>A letter that fills up as the child learns: each word that is known stands in ink, all others are pale lines. Some words are pictures.</summary>
public sealed partial class Letter : Component
{
    private const string Pale = "#dea27c";
    private const string Room = "\u00a0"; // between a picture and the mark after it

    /// <summary>One line for each label: "The {kite=magic/vignette-things#kite} is from me."</summary>
    public required List<string> text;

    public required List<Label> labels;

    /// <summary>Reads the letter as far as it is known.</summary>
    public required TextToSpeechButton ear;

    protected override void OnEnabled()
    {
        var heard = new StringBuilder();
        foreach (var (label, line) in labels.Zip(text))
        {
            label.text = Part().Replace(line, part => part.Groups["art"] is { Success: true } art ? $"<sprite name={art.Value}>{(line.ElementAtOrDefault(part.Index + part.Length) == ' ' ? "" : Room)}"
                : IsKnown(part.Value) ? part.Value : $"<color={Pale}>{new string('_', part.Length + 1)}</color>");
            heard.Append(Part().Replace(line, part => part.Groups["name"] is { Success: true } name ? name.Value : IsKnown(part.Value) ? part.Value : "____")).Append(TextToSpeechManager.Gap);
        }

        ear.text = heard.ToString();
    }

    private static bool IsKnown(string word) => ActivityManager.CompletedSpells.Contains(word switch
    {
        "." => Spells.Period,
        "!" => Spells.Exclamation,
        _ => Enum.Parse<Spells>(word, ignoreCase: true),
    });

    [GeneratedRegex(@"\{(?<name>\w+)=(?<art>[^}]+)\}|\w+|[.!]")]
    private static partial Regex Part();
}
