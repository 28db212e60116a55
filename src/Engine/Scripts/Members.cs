using System.Globalization;
using System.Reflection;

namespace Lumenwise.Engine.Scripts;

/// <summary>What a script can read, and perhaps set.</summary>
public sealed record Slot(Func<object?> Read, Action<object?>? Write = null);

/// <summary>Reads and sets public fields and properties by name.</summary>
internal static class Members
{
    private const BindingFlags Public = BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static | BindingFlags.FlattenHierarchy;

    /// <summary>None if the owner has no such member. For a static one the owner is the type itself.</summary>
    public static Slot? Find(object owner, string name)
    {
        var (type, target) = owner is Type itself ? (itself, null) : (owner.GetType(), owner);
        if (type.GetField(name, Public) is { } field)
            return new Slot(() => field.GetValue(target), value => field.SetValue(target, Fit(value, field.FieldType)));
        if (name != "" && (type.GetProperty(name, Public) ?? type.GetProperty(char.ToUpperInvariant(name[0]) + name[1..], Public)) is { } property)
            return new Slot(() => property.GetValue(target), property.CanWrite ? value => property.SetValue(target, Fit(value, property.PropertyType)) : null);

        return null;
    }

    /// <summary>Numbers count as equal when nobody could see the difference; all else as it is written.</summary>
    public static bool AreEqual(object? one, object? other) => Compare(one, other) is { } difference ? difference == 0 : Show(one) == Show(other);

    /// <summary>Below, at or above 0; none where one of the two is no number.</summary>
    public static int? Compare(object? one, object? other)
    {
        if (!TryNumber(one, out var a) || !TryNumber(other, out var b))
            return null;

        return Math.Abs(a - b) <= 1e-4 * Math.Max(1, Math.Abs(a)) ? 0 : a.CompareTo(b);
    }

    public static string Show(object? value) => value switch
    {
        null => "none",
        bool truth => truth ? "true" : "false",
        GameObject thing => thing.Exists() ? thing.Name : "none",
        Component component => component.Exists() ? component.Object.Name : "none",
        string text => text,
        System.Collections.IEnumerable items => $"[{string.Join(", ", items.Cast<object?>().Select(Show))}]",
        _ => Convert.ToString(value, CultureInfo.InvariantCulture)!,
    };

    private static object? Fit(object? value, Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        try
        {
            return value is null || type.IsInstanceOfType(value) ? value
                : type.IsEnum ? Enum.Parse(type, Show(value))
                : Convert.ChangeType(value, type, CultureInfo.InvariantCulture);
        }
        catch (Exception e) when (e is FormatException or InvalidCastException or ArgumentException or OverflowException)
        {
            throw new ScriptException($"{Show(value)} is no {type.Name}");
        }
    }

    private static bool TryNumber(object? value, out double number)
    {
        number = 0;
        return value is not (null or bool or Enum) && double.TryParse(Show(value), CultureInfo.InvariantCulture, out number);
    }
}
