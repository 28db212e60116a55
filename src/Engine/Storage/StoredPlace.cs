using System.Text.Json;
using System.Text.Json.Serialization;

namespace Lumenwise.Engine.Storage;

/// <summary>A place is stored as "x", "y" and "z". Some versions wrote capitals: their files can be read, too.</summary>
internal sealed class StoredPlace : JsonConverter<Vector3>
{
    public override Vector3 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var numbers = JsonSerializer.Deserialize<Dictionary<string, float>>(ref reader, options)!;
        return new Vector3(Find("x"), Find("y"), Find("z"));

        float Find(string name) => numbers.GetValueOrDefault(name, numbers.GetValueOrDefault(name.ToUpperInvariant()));
    }

    public override void Write(Utf8JsonWriter writer, Vector3 value, JsonSerializerOptions options)
    {
        writer.WriteStartObject();
        writer.WriteNumber("x", value.X);
        writer.WriteNumber("y", value.Y);
        writer.WriteNumber("z", value.Z);
        writer.WriteEndObject();
    }
}
