using System.Globalization;

namespace Lumenwise.Game.MinigameKit;

/// <summary>Leads through levels that are scenes of one name with a number behind it, from the first one on.</summary>
/// <param name="key">The device's preference that tells which one is played.</param>
/// <param name="name">What all of them are called, before the number.</param>
public sealed class LevelOrder(string key, string name)
{
    private static Run Run => Run.Current;

    public string Current { get; private set; } = "";

    /// <summary>A new visit: whatever was played before doesn't count.</summary>
    public void Begin()
    {
        Run.Preferences.Delete(key);
        Current = Run.Preferences.GetText(key, $"{name}1");
        Run.Log.Write($"Current Scene Name being loaded from prefs: {Current}");
    }

    public void Set(string scene)
    {
        Current = scene;
        Run.Log.Write($"Current Scene Name being set in prefs: {scene}");
        Run.Preferences.Set(key, scene);
    }

    /// <summary>Does nothing while the curtain leads to another one already: a second tap skips no level.</summary>
    public void Load(string scene)
    {
        if (Curtain.Instance.IsLeading)
            return;

        Current = scene;
        Run.Scenes.Leaving += Arrive; // a reward for it is shown there, not on the way
        Curtain.Instance.LeadTo(scene);
    }

    /// <summary>After the last one any of the others can come.</summary>
    public void LoadNext(int count)
    {
        var level = int.Parse(Current.AsSpan(name.Length), CultureInfo.InvariantCulture);
        Load($"{name}{(level == count ? Run.Random.Next(1, count) : level + 1)}");
    }

    private void Arrive()
    {
        Run.Scenes.Leaving -= Arrive;
        Set(Current);
    }
}
