/*
 * Checks authored message texts against the content they name and gives the first mistake as a
 * sentence, or null. Each text is tested for form, place, scene and receiver in that order, since
 * each test relies on the one before.
 */
namespace Lumenwise.Game.WorldState.Messages;

/// <summary>One or several messages for things in places of the village, or no text.</summary>
public sealed class MessageTextAttribute : CheckAttribute
{
    protected override string? FindMistake(Authored field)
    {
        // A single string becomes a list of one, so both kinds of field take the same path.
        var texts = field.Value as List<string> ?? [(string)field.Value!];
        return texts.Where(text => text.Length > 0).Select(text => FindMistake(text, field.Content)).FirstOrDefault(mistake => mistake is not null);
    }

    private static string? FindMistake(string text, Bundle content)
    {
        if (BroadCastDetails.Parse(text) is not var (place, details))
            return $"\"{text}\" is no message, such as \"QEV_Basement/nBroiler/nTrue/nWarm\"";
        if (!PlaceNameAttribute.Exists(place, content))
            return $"the village has no place \"{place}\"";
        if (!content.HasScene(place))
            return null; // it isn't built yet

        var receivers = content.Outline(place).Branch().FindAll(thing => thing.Name == details.objectName && thing.Get<ObjectBroadcaster>() is not null);
        // With two objects of the same name, one without a Hotspot is enough for a mistake, but
        // one component that can be called with the message is enough to pass.
        return receivers.Count == 0 ? $"{place} has no \"{details.objectName}\" that takes messages"
            : receivers.Exists(thing => thing.Get<Hotspot>() is null) ? $"{details.objectName} in {place} takes no messages without a Hotspot"
            : receivers.Exists(thing => thing.Components.Any(component => component.CanCall(details.message))) ? null
            : $"nothing of {details.objectName} in {place} answers to {details.message}()";
    }
}
