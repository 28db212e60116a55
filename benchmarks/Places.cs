using System.Text;

namespace Lumenwise.Benchmarks;

/// <summary>All places of the village, whichever there are by now.</summary>
internal static class Places
{
    /// <summary>Script lines that go to each of them, and stay there as that line says.</summary>
    public static string Visit(string stay)
    {
        var lines = new StringBuilder();
        foreach (var scene in Directory.GetFiles("content/scenes").Order(StringComparer.Ordinal))
            if (File.ReadAllText(scene).Contains("\"SceneSettings\""))
                lines.AppendLine($"scene {Path.GetFileNameWithoutExtension(scene)}").AppendLine(stay);
        return lines.ToString();
    }
}
