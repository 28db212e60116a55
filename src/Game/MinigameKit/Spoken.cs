using Lumenwise.Game.Media;

namespace Lumenwise.Game.MinigameKit;

/// <summary>Words that come without an ear beside them. Each is heard once in a visit: whoever tries again knows them.</summary>
public static class Spoken
{
    private static readonly PerVisit<HashSet<string>> said = new(static () => []);

    public static void Say(string text)
    {
        if (said.Value.Add(text))
            TextToSpeechManager.Instance.ReadAloud(text);
    }
}
