using System.Globalization;

namespace Lumenwise.Engine.Scripts;

/// <summary>What a device knows and plays: its clock, its preferences, its sounds.</summary>
internal static class DeviceWords
{
    public static void AddTo(Vocabulary vocabulary)
    {
        vocabulary.Add("clock", SetClock);
        vocabulary.AddValue("pref", FindPreference);
        vocabulary.AddValue("voice", FindVoice);
    }

    /// <summary>"clock 2026-12-20T06:35:21Z" puts it right, "clock +2m" lets time pass, as while the device sleeps: s, m, h and d are known.</summary>
    private static void SetClock(ScriptPlayer player, Words words)
    {
        var clock = player.Run.Clock;
        var text = words.TakeText("a time");
        if (text is ['+', .. var number, var unit] && double.TryParse(number, CultureInfo.InvariantCulture, out var count))
            clock.UtcNow += unit switch
            {
                's' => TimeSpan.FromSeconds(count),
                'm' => TimeSpan.FromMinutes(count),
                'h' => TimeSpan.FromHours(count),
                'd' => TimeSpan.FromDays(count),
                _ => throw new ScriptException("expected s, m, h or d after the number"),
            };
        else if (DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal, out var time))
            (clock.SwitchedOn, clock.UtcNow) = (time - clock.Uptime, time);
        else
            throw new ScriptException($"{text} is no time");
    }

    private static Slot FindPreference(Run run, Words words)
    {
        var key = words.TakeText("a key");
        return new Slot(() => run.Preferences.Find(key), value =>
        {
            switch (value)
            {
                case double number when number == (int)number: run.Preferences.Set(key, (int)number); break;
                case double number: run.Preferences.Set(key, number); break;
                case bool truth: run.Preferences.Set(key, truth); break;
                default: run.Preferences.Set(key, Members.Show(value)); break;
            }
        });
    }

    /// <summary>The newest voice of a source or of a clip of this name: "voice village.time". Without a member, whether there is one.</summary>
    private static Slot FindVoice(Run run, Words words)
    {
        var path = Words.Split(words.Take("a sound"), '.');
        var name = Words.Unquoted(path[0]);
        return path is [_, var member]
            ? new Slot(() => Find() is not { } voice ? null : member == "time" ? voice.Position : (Members.Find(voice, member) ?? throw new ScriptException($"a voice has no {member}")).Read())
            : new Slot(() => Find() is not null);

        Voice? Find()
        {
            var clip = run.Content.Find<Clip>(name);
            foreach (var voice in run.Sound.Voices.ToArray().Reverse())
                if (voice.Clip == clip || voice.Source?.Object.Name == name || name == nameof(run.Sound.Music) && voice == run.Sound.Music)
                    return voice;

            return null;
        }
    }
}
