namespace Lumenwise.Engine.Storage.Binary;

/// <summary>How the binary form tells what a field holds.</summary>
internal enum FieldKind : byte
{
    Plain,
    Text,
    SystemRecord = 3,
    OwnRecord,
    Texts = 6,
    PlainArray,
}
