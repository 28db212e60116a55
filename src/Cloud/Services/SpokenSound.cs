namespace Lumenwise.Cloud.Services;

/// <summary>Sound of one channel, in samples of 16 bits, low byte first.</summary>
public sealed record SpokenSound(byte[] Samples, int SampleRate);
