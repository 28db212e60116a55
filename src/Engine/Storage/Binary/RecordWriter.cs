/*
 * Writes an object and all it refers to in the form that RecordReader reads back. Write puts down
 * the header and the library, then empties a queue in which each class object or array becomes a
 * record of its own. Where a field refers to one, WriteValue writes only its number; Refer gives
 * out that number and queues the object at the first meeting, so circular references come to an
 * end. Numbers and descriptions are kept from record to record, so a writer serves one Write.
 */
using System.Collections;
using System.Formats.Nrbf;

namespace Lumenwise.Engine.Storage.Binary;

/// <summary>Writes a record, then one after another what it refers to.</summary>
internal sealed class RecordWriter(Stream stream, Type root)
{
    private const int OwnLibrary = 2;
    private const string SystemLibrary = "mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";

    private readonly BinaryWriter output = new(stream);
    private readonly string ownLibrary = $"{root.Assembly.GetName().Name}, Version=0.0.0.0, Culture=neutral, PublicKeyToken=null";
    private readonly Dictionary<object, int> numbers = new(ReferenceEqualityComparer.Instance);
    /// <summary>
    /// Which record first described a type, so that later ones only point to it. The number of
    /// parts belongs to the key because a dictionary has three when it is empty and four otherwise.
    /// </summary>
    private readonly Dictionary<(Type, int), int> described = [];
    private readonly Queue<object> waiting = [];
    private int lastNumber;

    // What lies inside another record counts downwards.
    private int lastInnerNumber;

    public void Write(object record)
    {
        Begin(SerializationRecordType.SerializedStreamHeader, Refer(record));
        output.Write(-1);
        output.Write(1);
        output.Write(0);
        Begin(SerializationRecordType.BinaryLibrary, OwnLibrary);
        output.Write(ownLibrary);
        // Objects and the library share one row of numbers: the root has taken 1 and the library
        // is 2, so the next object gets 3.
        lastNumber = OwnLibrary;

        while (waiting.TryDequeue(out var next))
        {
            if (next is Array array)
                WriteArray(array, numbers[next]);
            else
                WriteRecord(next, numbers[next]);
        }

        output.Write((byte)SerializationRecordType.MessageEnd);
        output.Flush();
    }

    /// <summary>
    /// A generic type goes by its own assembly, not by its arguments: a list of the game's records
    /// is a system type.
    /// </summary>
    private static bool IsSystem(Type type) => type.IsArray ? IsSystem(type.GetElementType()!) : type.Assembly == typeof(object).Assembly;

    // The format's own numbers for them.
    private static byte PlainCode(Type type) => Type.GetTypeCode(type) switch
    {
        _ when type.IsEnum => 0,
        TypeCode.Boolean => 1,
        TypeCode.Byte => 2,
        TypeCode.Double => 6,
        TypeCode.Int16 => 7,
        TypeCode.Int32 => 8,
        TypeCode.Int64 => 9,
        TypeCode.Single => 11,
        TypeCode.DateTime => 13,
        _ => 0,
    };

    /// <summary>
    /// A dictionary is not stored by its private fields but by the parts that the framework's own
    /// serialization gives it, and FillDictionary looks for these names. Everything else, lists
    /// too, goes by its fields.
    /// </summary>
    private static List<(string Name, Type Type, object? Value)> Parts(object record)
    {
        if (record is not IDictionary dictionary)
            return [.. from field in RecordFields.Of(record.GetType()) select (field.Name, field.FieldType, field.GetValue(record))];

        var types = dictionary.GetType().GenericTypeArguments;
        var comparer = dictionary.GetType().GetProperty("Comparer")!.GetValue(dictionary)!;
        var pairs = Array.CreateInstance(typeof(KeyValuePair<,>).MakeGenericType(types), dictionary.Count);
        ((ICollection)dictionary).CopyTo(pairs, 0);
        List<(string, Type, object?)> parts =
        [
            ("Version", typeof(int), dictionary.Count), ("Comparer", comparer.GetType(), comparer), ("HashSize", typeof(int), dictionary.Count),
        ];
        if (dictionary.Count > 0)
            parts.Add(("KeyValuePairs", pairs.GetType(), pairs));
        return parts;
    }

    private void WriteRecord(object record, int number)
    {
        var type = record.GetType();
        var parts = Parts(record);
        if (described.TryGetValue((type, parts.Count), out var alike))
        {
            Begin(SerializationRecordType.ClassWithId, number);
            output.Write(alike);
        }
        else
        {
            described.Add((type, parts.Count), number);
            Begin(IsSystem(type) ? SerializationRecordType.SystemClassWithMembersAndTypes : SerializationRecordType.ClassWithMembersAndTypes, number);
            output.Write(NameOf(type));
            output.Write(parts.Count);
            // The format wants all names, then all kinds, then all details, so these loops can't
            // be joined.
            foreach (var part in parts)
                output.Write(part.Name);
            foreach (var part in parts)
                output.Write((byte)KindOf(part.Type));
            foreach (var part in parts)
                WriteDetails(part.Type);
            if (!IsSystem(type))
                output.Write(OwnLibrary);
        }

        // Values carry no names: they must come in the order listed by this record or by the one
        // it points to.
        foreach (var part in parts)
            WriteValue(part.Value, part.Type);
    }

    private void WriteArray(Array array, int number)
    {
        var element = array.GetType().GetElementType()!;
        var kind = KindOf(element);
        Begin(kind switch
        {
            FieldKind.Plain => SerializationRecordType.ArraySinglePrimitive,
            FieldKind.Text => SerializationRecordType.ArraySingleString,
            _ => SerializationRecordType.BinaryArray,
        }, number);
        if (kind is not (FieldKind.Plain or FieldKind.Text))
        {
            output.Write((byte)0); // a row, not a table
            output.Write(1);
        }

        output.Write(array.Length);
        if (kind is not (FieldKind.Plain or FieldKind.Text))
            output.Write((byte)kind);
        // One byte for plain elements, nothing for texts. After its number, an int[] of 5 and 6
        // has the length 2, the code 8, then 5 and 6.
        WriteDetails(element);
        foreach (var value in array)
            WriteValue(value, element);
    }

    /// <summary>
    /// The type is the declared one, not the value's own, because the description has already
    /// promised that form to the reader.
    /// </summary>
    private void WriteValue(object? value, Type type)
    {
        if (value is null)
        {
            output.Write((byte)SerializationRecordType.ObjectNull);
        }
        else if (KindOf(type) == FieldKind.Plain)
        {
            WritePlain(value);
        }
        else if (value is string text)
        {
            Begin(SerializationRecordType.BinaryObjectString, ++lastNumber);
            output.Write(text);
        }
        else if (type.IsValueType)
        {
            // A struct has no identity to refer to, so it lies here in full, numbered -1, -2 and
            // so on, apart from the numbers of Refer.
            WriteRecord(value, --lastInnerNumber);
        }
        else
        {
            Begin(SerializationRecordType.MemberReference, Refer(value));
        }
    }

    /// <summary>
    /// A type that gets a code in PlainCode needs a case here, or its value would be left out and
    /// all that follows would shift.
    /// </summary>
    private void WritePlain(object value)
    {
        switch (value)
        {
            case bool flag: output.Write(flag); break;
            case byte number: output.Write(number); break;
            case short number: output.Write(number); break;
            case int number: output.Write(number); break;
            case long number: output.Write(number); break;
            case float number: output.Write(number); break;
            case double number: output.Write(number); break;
            // Ticks fill the lower 62 bits and the kind the upper two: Utc (1) sets bit 62, Local
            // (2) sets bit 63.
            case DateTime time: output.Write(time.Ticks | (long)time.Kind << 62); break;
        }
    }

    /// <summary>
    /// The first fit counts: string and int[] would otherwise pass as system records. An enum has
    /// the plain code 0, so it becomes a record with the field value__.
    /// </summary>
    private FieldKind KindOf(Type type) => type switch
    {
        _ when PlainCode(type) != 0 => FieldKind.Plain,
        _ when type == typeof(string) => FieldKind.Text,
        _ when type == typeof(string[]) => FieldKind.Texts,
        _ when type.IsArray && PlainCode(type.GetElementType()!) != 0 => FieldKind.PlainArray,
        _ => IsSystem(type) ? FieldKind.SystemRecord : FieldKind.OwnRecord,
    };

    private void WriteDetails(Type type)
    {
        switch (KindOf(type))
        {
            case FieldKind.Plain: output.Write(PlainCode(type)); break;
            case FieldKind.PlainArray: output.Write(PlainCode(type.GetElementType()!)); break;
            case FieldKind.SystemRecord: output.Write(NameOf(type)); break;
            case FieldKind.OwnRecord:
                output.Write(NameOf(type));
                output.Write(OwnLibrary);
                break;
        }
    }

    private string NameOf(Type type)
    {
        if (type.IsArray)
            return $"{NameOf(type.GetElementType()!)}[]";
        if (!type.IsGenericType)
            return IsSystem(type) ? type.FullName! : type.Name;

        // Each argument has brackets of its own because its library name contains commas: the name
        // of a list of int ends in [[System.Int32, mscorlib, ...]].
        var arguments = from argument in type.GenericTypeArguments select $"[{NameOf(argument)}, {(IsSystem(argument) ? SystemLibrary : ownLibrary)}]";
        return $"{type.Namespace}.{type.Name}[{string.Join(',', arguments)}]";
    }

    private int Refer(object value)
    {
        if (!numbers.TryGetValue(value, out var number))
        {
            numbers.Add(value, number = ++lastNumber);
            waiting.Enqueue(value);
        }

        return number;
    }

    private void Begin(SerializationRecordType kind, int number)
    {
        output.Write((byte)kind);
        output.Write(number);
    }
}
