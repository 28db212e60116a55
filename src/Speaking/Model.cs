using System.Diagnostics;
using Microsoft.ML.OnnxRuntime;

namespace Lumenwise.Speaking;

/// <summary>A trained model. On one thread, the same input gives the same output; several threads may ask at once.</summary>
public sealed class Model
{
    private readonly InferenceSession session;

    /// <exception cref="PlatformNotSupportedException">ONNX Runtime can't be loaded here.</exception>
    public Model(byte[] file)
    {
        // Its locks want this one, or newer; with an older one the whole program would end in the middle of a word.
        if (OperatingSystem.IsWindows() && VersionOf("msvcp140.dll") < new Version(14, 40))
            throw new PlatformNotSupportedException("ONNX Runtime wants a newer msvcp140.dll.");

        try
        {
            OrtEnv.Instance().DisableTelemetryEvents();
            using var options = new SessionOptions { IntraOpNumThreads = 1, LogSeverityLevel = OrtLoggingLevel.ORT_LOGGING_LEVEL_ERROR };
            session = new InferenceSession(file, options);
        }
        catch (TypeInitializationException e)
        {
            throw new PlatformNotSupportedException($"ONNX Runtime can't be loaded: {(e.InnerException ?? e).Message}", e);
        }
    }

    private static Version VersionOf(string library) =>
        Path.Combine(Environment.SystemDirectory, library) is var path && File.Exists(path) && FileVersionInfo.GetVersionInfo(path) is var found ? new Version(found.FileMajorPart, found.FileMinorPart) : new Version();

    /// <summary>One of those that come with the game.</summary>
    internal static Model Own(string name)
    {
        using var file = Open(name);
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return new Model(bytes);
    }

    /// <summary>A file that comes with the game. It stays in memory as long as the program runs, but takes some only where it is read.</summary>
    internal static UnmanagedMemoryStream Open(string name) => (UnmanagedMemoryStream)typeof(Model).Assembly.GetManifestResourceStream(name)!;

    /// <summary>Inputs by name: lists of numbers, or tables with one row.</summary>
    public T[][] Run<T>(string[] outputs, params (string Name, Array Numbers, bool IsTable)[] inputs)
        where T : unmanaged
    {
        var values = inputs.Select(input => input.Numbers switch
        {
            long[] numbers => Tensor(numbers, input.IsTable),
            float[] numbers => Tensor(numbers, input.IsTable),
            _ => throw new ArgumentException($"{input.Name} is no list of numbers."),
        }).ToList();
        try
        {
            using var options = new RunOptions();
            using var results = session.Run(options, inputs.Select(input => input.Name).ToList(), values, outputs);
            return [.. results.Select(result => result.GetTensorDataAsSpan<T>().ToArray())];
        }
        finally
        {
            values.ForEach(value => value.Dispose());
        }

        static OrtValue Tensor<TNumber>(TNumber[] numbers, bool isTable)
            where TNumber : unmanaged => OrtValue.CreateTensorValueFromMemory(numbers, isTable ? [1, numbers.Length] : [numbers.Length]);
    }
}
