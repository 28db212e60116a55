using System.Collections;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Lumenwise.Engine.Storage;

/// <summary>Turns records into JSON texts and back: their public fields, called as they are.</summary>
public static class Records
{
    private static readonly JsonSerializerOptions options = new()
    {
        Converters = { new FiniteNumber<float>(), new FiniteNumber<double>(), new StoredPlace() },
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        IncludeFields = true,
        RespectNullableAnnotations = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { RefuseGaps } },
    };

    public static string ToText(object record) => JsonSerializer.Serialize(record, options);

    /// <summary>None if the text is no such record: a number that is too large, or nothing where something must be, is a mistake in lists, too.</summary>
    public static T? Read<T>(string text) where T : class
    {
        if (text.Length == 0)
            return null; // as a new player has it everywhere: the serializer would take longer to say so than all else at the start

        try
        {
            return JsonSerializer.Deserialize<T>(text, options);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    // The serializer itself looks at what a field holds, but not into it. In lists of texts one can be missing.
    private static void RefuseGaps(JsonTypeInfo type)
    {
        foreach (var property in type.Properties)
        {
            if (property.Set is not { } set || !property.PropertyType.IsGenericType || !property.PropertyType.IsAssignableTo(typeof(ICollection)))
                continue;
            if (property.PropertyType.GenericTypeArguments is [var held] && (held.IsValueType || held == typeof(string)))
                continue;

            property.Set = (record, value) =>
            {
                if (HasGap((ICollection?)value))
                    throw new JsonException($"{property.Name} holds nothing somewhere.");

                set(record, value);
            };
        }
    }

    private static bool HasGap(ICollection? things)
    {
        foreach (var thing in (things as IDictionary)?.Values ?? things ?? Array.Empty<object>())
            if (thing is null)
                return true;
        return false;
    }
}
