namespace Lumenwise.Game.WorldState.Messages;

/// <summary>One or several messages for things in places of the village, or no text.</summary>
public sealed class MessageTextAttribute : CheckAttribute
{
    protected override string? FindMistake(Authored field)
    {
        var texts = field.Value as List<string> ?? [(string)field.Value!];
        return texts.Where(text => text.Length > 0).Select(text => FindMistake(text, field.Content)).FirstOrDefault(mistake => mistake is not null);
    }

    private static string? FindMistake(string text, Bundle content) =>
        BroadCastDetails.Parse(text) is not var (place, _) ? $"\"{text}\" is no message, such as \"QEV_Basement/nBroiler/nTrue/nWarm\""
        : PlaceNameAttribute.Exists(place, content) ? null
        : $"the village has no place \"{place}\"";
}
