using System.Text.Encodings.Web;
using System.Text.Json;

namespace Lumenwise.Engine.Storage;

/// <summary>Turns records into JSON texts and back: their public fields, called as they are.</summary>
public static class Records
{
    private static readonly JsonSerializerOptions options = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        IncludeFields = true,
        RespectNullableAnnotations = true,
    };

    public static string ToText(object record) => JsonSerializer.Serialize(record, options);

    /// <summary>None if the text is no such record.</summary>
    public static T? Read<T>(string text) where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(text, options);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
