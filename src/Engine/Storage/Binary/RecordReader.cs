/*
 * Builds objects of the types its caller names out of decoded binary data. Read picks the root
 * type by its name and hands it to Build, which works down through arrays, records, lists and
 * dictionaries, led by the type that each place expects. Arrays and class objects are kept under
 * their record and type, so shared and circular references lead to one object. They are kept for
 * the reader's lifetime, as is the budget of places, so a reader is for one Read.
 */
using System.Collections;
using System.Formats.Nrbf;
using System.Runtime.CompilerServices;
using System.Runtime.Serialization;

namespace Lumenwise.Engine.Storage.Binary;

/// <summary>Builds a record from its binary form. The types of its fields decide what is built, never the data.</summary>
internal sealed class RecordReader(byte[] data)
{
    private readonly Dictionary<(SerializationRecordId, Type), object> built = [];

    // A few bytes can claim to be millions of places.
    private long placesLeft = 65_536 + 4L * data.Length;

    public object? Read(IEnumerable<Type> types)
    {
        var record = NrbfDecoder.DecodeClassRecord(new MemoryStream(data));
        return types.FirstOrDefault(type => IsA(record, type)) is { } type ? Build(record, type) : null;
    }

    // Namespace and library may have changed since.
    private static bool IsA(ClassRecord record, Type type) => record.TypeName.Name == type.Name;

    private object? Build(object? value, Type type)
    {
        if (value is null || value.GetType() == type)
            return value;

        // Nested data makes this method call itself. A stack overflow can't be caught and would
        // end the program, while this throws an exception that BinaryRecords.Read turns into none.
        RuntimeHelpers.EnsureSufficientExecutionStack();
        return value switch
        {
            ArrayRecord array when type.IsArray => BuildArray(array, type),
            ClassRecord record when IsA(record, type) => BuildRecord(record, type),
            _ => throw new SerializationException($"This is no {type.Name}."),
        };
    }

    private Array BuildArray(ArrayRecord record, Type type)
    {
        if (built.TryGetValue((record.Id, type), out var known))
            return (Array)known;

        Take(record.Lengths[0]);
        var element = type.GetElementType()!;
        Array array;
        if (record is SZArrayRecord<SerializationRecord> records)
        {
            array = Array.CreateInstance(element, records.Length);
            // Known before its elements are built, so that an element that refers back to the
            // array finds it.
            built.Add((record.Id, type), array);
            var values = records.GetArray();
            for (var i = 0; i < values.Length; i++)
                array.SetValue(Build(values[i], element), i);
            return array;
        }

        array = record.GetArray(type);
        built.Add((record.Id, type), array);
        return array;
    }

    private object BuildRecord(ClassRecord record, Type type)
    {
        // An enum is stored as a record with its number in value__, the runtime's name for that
        // field.
        if (type.IsEnum)
            return Enum.ToObject(type, record.GetRawValue("value__")!);
        if (built.TryGetValue((record.Id, type), out var known))
            return known;

        var made = Activator.CreateInstance(type)!;
        if (!type.IsValueType)
            built.Add((record.Id, type), made);

        if (made is IList list)
            FillList(list, record, type.GenericTypeArguments[0]);
        else if (made is IDictionary dictionary)
            FillDictionary(dictionary, record, type.GenericTypeArguments);
        else
            FillFields(made, record, type);
        return made;
    }

    private void FillFields(object made, ClassRecord record, Type type)
    {
        foreach (var field in RecordFields.Of(type))
        {
            // A stored null counts like a missing member: the field keeps what the constructor
            // gave it.
            if (record.HasMember(field.Name) && Build(record.GetRawValue(field.Name), field.FieldType) is { } value)
                field.SetValue(made, value);
        }
    }

    private void FillList(IList list, ClassRecord record, Type element)
    {
        // The list's inner array may have spare places at its end: of four places with a _size of
        // 3, only the first three are added.
        var items = (Array)Build(record.GetArrayRecord("_items"), element.MakeArrayType())!;
        var count = record.GetInt32("_size");
        // Several lists can share one inner array, which is charged only when it is built, so each
        // list pays for its items too.
        Take(count);
        for (var i = 0; i < count; i++)
        {
            var item = items.GetValue(i);
            if (item is null && element != typeof(string))
                throw new SerializationException($"Somewhere in a list a {element.Name} is missing.");

            list.Add(item);
        }
    }

    private void FillDictionary(IDictionary dictionary, ClassRecord record, Type[] types)
    {
        // An empty dictionary is stored without KeyValuePairs, so asking for them would fail.
        if (record.GetInt32("HashSize") == 0)
            return;

        var pairs = (SZArrayRecord<SerializationRecord>)record.GetArrayRecord("KeyValuePairs")!;
        Take(pairs.Length);
        foreach (var pair in pairs.GetArray().Cast<ClassRecord>())
            dictionary.Add(Build(pair.GetRawValue("key"), types[0])!, Build(pair.GetRawValue("value"), types[1]));
    }

    /// <summary>
    /// 1,000 bytes of data allow 65,536 + 4,000 = 69,536 places, for the whole record together.
    /// </summary>
    private void Take(int places)
    {
        placesLeft -= places;
        if (placesLeft < 0)
            throw new SerializationException("This claims to be larger than it can be.");
    }
}
