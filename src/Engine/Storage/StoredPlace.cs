using System.Text.Json;
using System.Text.Json.Serialization;

namespace Lumenwise.Engine.Storage;

/// <summary>A place is stored as "x", "y" and "z". Some versions wrote capitals: their files can be read, too.</summary>
internal sealed class StoredPlace : JsonConverter<Vector3>
{
    public override Vector3 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var place = JsonSerializer.Deserialize<Place>(ref reader, options);
        return new Vector3(place.x, place.y, place.z);
    }

    public override void Write(Utf8JsonWriter writer, Vector3 value, JsonSerializerOptions options)
    {
        writer.WriteStartObject();
        writer.WriteNumber("x", value.X);
        writer.WriteNumber("y", value.Y);
        writer.WriteNumber("z", value.Z);
        writer.WriteEndObject();
    }

    private struct Place
    {
        public float x, y, z;

        public float X { set => x = value; }
        public float Y { set => y = value; }
        public float Z { set => z = value; }
    }
}
