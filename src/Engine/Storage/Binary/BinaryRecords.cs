namespace Lumenwise.Engine.Storage.Binary;

/// <summary>
/// The binary form (MS-NRBF) in which older versions and some mini-games store a record: its fields, called as they are, and what they refer to.
/// </summary>
public static class BinaryRecords
{
    /// <summary>Fields can be numbers, texts, times, further records, and arrays, lists and dictionaries of them.</summary>
    public static byte[] Write(object record)
    {
        using var stream = new MemoryStream();
        new RecordWriter(stream, record.GetType()).Write(record);
        return stream.ToArray();
    }

    /// <summary>None if the data is no such record. What follows after its end is ignored.</summary>
    public static T? Read<T>(byte[] data) where T : class => (T?)Read(data, typeof(T));

    /// <summary>
    /// Reads a record of any of these types, or none. The data can make nothing but them and what their fields hold. A field that it doesn't
    /// have stays as it is in a new record.
    /// </summary>
    public static object? Read(byte[] data, params IEnumerable<Type> types)
    {
        try
        {
            return new RecordReader(data).Read(types);
        }
        catch (Exception) // torn or forged data can fail in as many ways as there are bytes
        {
            return null;
        }
    }
}
