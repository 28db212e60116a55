using System.Runtime.InteropServices;

namespace Lumenwise.Engine.Sound;

/// <summary>Room for samples while a sound is made, silent at first. Not from the garbage collector: it would keep that of a whole tune for long, or hold up the game.</summary>
internal sealed unsafe class SampleRoom(int length) : IDisposable
{
    private readonly float* room = (float*)NativeMemory.AllocZeroed((nuint)length, sizeof(float));

    public Span<float> Samples => new(room, length);

    public void Dispose() => NativeMemory.Free(room);
}
