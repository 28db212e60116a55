using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Lumenwise.Engine.Storage;

/// <summary>Refuses numbers that are too large: otherwise they would be endless, and so would the player's way.</summary>
internal sealed class FiniteNumber<T> : JsonConverter<T> where T : struct, IBinaryFloatingPointIeee754<T>
{
    public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        T.CreateChecked(reader.GetDouble()) is var number && T.IsFinite(number) ? number : throw new JsonException("This number is too large.");

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options)
    {
        if (value is float single)
            writer.WriteNumberValue(single);
        else
            writer.WriteNumberValue(double.CreateChecked(value));
    }
}
