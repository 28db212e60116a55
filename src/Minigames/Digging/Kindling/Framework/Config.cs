using System.Globalization;

namespace Corvane.Kindling.Framework;

/// <summary>A short list of keys and values, read from a text and written back to one. Upper and lower case are the same in a key.</summary>
public sealed class Config
{
    private readonly List<Data> entries = [];

    // Whoever asks in the order in which they were written finds each at the first look.
    private int _index;

    public Config()
    {
    }

    /// <param name="splitter">Its first letter parts the entries.</param>
    public Config(string source, string splitter)
    {
        foreach (var piece in source.Trim().Split(splitter[0]))
            entries.Add(piece.IndexOf('=') is >= 0 and var end ? new Data(piece[..end].Trim(), piece[(end + 1)..].Trim()) : new Data(piece.Trim(), null));
    }

    public void Clear() => entries.Clear();

    /// <summary>-1 if there is none.</summary>
    public int Find(string key) => entries.FindIndex(entry => entry.IsCalled(key));

    /// <summary>None for a key that has no value: the default is for a key that isn't there.</summary>
    public string? GetString(string key, string? @default) => Search(key) is { } entry ? entry.value : @default;

    public int GetInt(string key, int @default) => Search(key) is { } entry ? int.Parse(entry.value ?? "", CultureInfo.InvariantCulture) : @default;

    public bool GetBool(string key, bool @default) => Find(key) is >= 0 and var at ? bool.Parse(entries[at].value ?? "") : @default;

    public float GetFloat(string key, float @default) => Find(key) is >= 0 and var at ? Number(entries[at].value ?? "") : @default;

    public string[]? GetStringData(string key) => Search(key)?.value?.Split(',');

    public int[]? GetIntData(string key) => GetStringData(key) is { } parts ? [.. parts.Select(part => int.Parse(part, CultureInfo.InvariantCulture))] : null;

    public float[]? GetFloatData(string key) => GetStringData(key) is { } parts ? [.. parts.Select(Number)] : null;

    /// <summary>Red, green and blue from 0 to 1, perhaps with an opacity.</summary>
    public Color GetColor(string key, Color color) => Numbers(key) switch
    {
        [var red, var green, var blue] => new Color(red, green, blue).Fade(color.A / 255f),
        [var red, var green, var blue, var opacity] => new Color(red, green, blue).Fade(opacity),
        _ => color,
    };

    public Vector2 GetVector2(string key, Vector2 vector) => Numbers(key) is [var x, var y] ? new Vector2(x, y) : vector;

    public Vector3 GetVector3(string key, Vector3 vector) => Numbers(key) is [var x, var y, var z] ? new Vector3(x, y, z) : vector;

    /// <summary>A list within a value: [a=1],[b=2].</summary>
    public Config? GetProperties(string key)
    {
        var inner = (GetString(key, "") ?? "").Replace("],[", "|").Replace("[", "").Replace("]", "");
        return inner.Contains('=') ? new Config(inner, "|") : null;
    }

    /// <summary>As in "lives=3".</summary>
    public void Set(string source) => Set(source.Split('='));

    /// <summary>A key and its value. Anything else is passed over.</summary>
    public void Set(string[] parts)
    {
        if (parts is not [{ Length: > 0 } key, { Length: > 0 } value])
            return;

        if (Find(key) is >= 0 and var at)
            entries[at].value = value;
        else
            entries.Add(new Data(key, value));
    }

    public void SetBool(string key, bool value) => Set([key, value ? "True" : "False"]);
    public void SetInt(string key, int value) => Set([key, value.ToString(CultureInfo.InvariantCulture)]);
    public void SetString(string key, string value) => Set([key, value]);

    public override string ToString() => string.Join('\n', entries.Select(entry => $"{entry.key}={entry.value}"));

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    private float[] Numbers(string key) => GetString(key, "") is { Length: > 0 } text ? [.. text.Split(',').Select(Number)] : [];

    private Data? Search(string key)
    {
        if (_index >= entries.Count)
            _index = 0;
        for (var looked = 0; looked < entries.Count; looked++)
        {
            var at = (_index + looked) % entries.Count;
            if (!entries[at].IsCalled(key))
                continue;

            _index = at;
            return entries[at];
        }

        return null;
    }

    /// <summary>An entry; one without a value is a key alone.</summary>
    public sealed class Data(string key, string? value)
    {
        public readonly string key = key;
        public string? value = value;

        internal bool IsCalled(string name) => key.Equals(name, StringComparison.OrdinalIgnoreCase);
    }
}
