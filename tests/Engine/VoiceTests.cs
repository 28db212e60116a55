/*
 * Checks which voices sound, how loudly, and when they wait, give way or end. Start builds a scene
 * with two sources, Bird and Frog, and the tests play clips through them or straight through
 * run.Sound, let time pass and compare what Heard makes of the voices, oldest first. What a voice
 * does depends on its kind, on the clip's own marks such as isReward or standsAlone, and on the
 * other voices of the moment. So the waits in the tests are set to fall within or after a fade, a
 * clip or a delay.
 */
using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Tests;

public sealed class VoiceTests
{
    /// <summary>Each of them lasts a second.</summary>
    private static readonly (string, string)[] sounds =
    [
        ("instruments/pipe", """{ "layers": [{ "attack": 0, "hold": 0.5, "decay": 0.5 }] }"""),
        ("sounds/pipe", """{ "parts": [{ "play": "pipe", "notes": ["C4"] }], "climbs": [0, 12] }"""),
        ("sounds/low", """{ "parts": [{ "play": "pipe", "notes": ["C4"] }] }"""),
        ("sounds/tick", """{ "parts": [{ "play": "pipe", "notes": ["C4"] }], "loudness": -36 }"""),
        ("sounds/feast", """{ "parts": [{ "play": "pipe", "notes": ["C4"] }], "standsAlone": true }"""),
        ("sounds/prize", """{ "parts": [{ "play": "pipe", "notes": ["C4"] }], "isReward": true }"""),
        ("sounds/glow", """{ "step": 3, "parts": [{ "play": "pipe", "notes": ["C4 C4"] }] }"""),
    ];

    [Theory]
    [InlineData("", 1)]
    [InlineData("""  "pitch": 2 """, 0.5)]
    [InlineData("""  "pitch": 0.5 """, 2)]
    [InlineData("""  "loop": true """, 60)]
    public void A_sound_ends_on_time_with_no_device_and_in_a_pause(string faders, double end)
    {
        using var run = Start(faders);
        var source = run.Get<Source>("Bird");
        // Game time stands still from here on, so the sound has to be counted in real time. The
        // clip lasts a second: at pitch 2 it is over after 0.5, at pitch 0.5 after 2.
        run.Clock.Scale = 0;
        source.Play();
        run.Advance(end - 0.02);

        Assert.True(source.IsPlaying);

        source.loop = false;
        // 0.02 before the end it still plays, 0.02 after it no longer does. A loop has no end of
        // its own: once it is switched off, the round that has begun may take up to a second more.
        run.Advance(end < 60 ? 0.04 : 1);

        Assert.False(source.IsPlaying);
        Assert.Equal(0, run.Sound.Voices.Length);
    }

    [Fact]
    public void A_source_plays_one_clip_and_others_on_top()
    {
        using var run = Start();
        var source = run.Get<Source>("Bird");
        source.PlayDelayed(5);
        // Takes the place of the delayed start before it, so only one voice waits. It begins at
        // 0.5, between the two looks at 0.4 and 0.6.
        source.PlayDelayed(0.5);
        run.Advance(0.4);

        Assert.Equal(["-"], Heard(run));

        run.Advance(0.2);
        source.PlayOneShot(run.Content.Find<Clip>("low")!, 0.5f);

        Assert.Equal(["pipe 1", "low 0.5"], Heard(run));

        // The source's volume also works on what it plays on top: the one-shot at 0.5 comes to
        // 0.25. Pause keeps both voices where they are, or the five seconds would outlast them.
        source.volume = 0.5f;
        source.Pause();
        run.Advance(5);

        Assert.Equal((false, 2), (source.IsPlaying, run.Sound.Voices.Length));

        source.Resume();

        Assert.Equal(["pipe 0.5", "low 0.25"], Heard(run));

        // Replaces the source's own clip, while the one-shot goes on beside it.
        source.Play(run.Content.Find<Clip>("prize")!);
        run.Advance(0.1); // somebody might speak

        Assert.Equal(["low 0.25", "prize 0.5"], Heard(run));

        // Hiding the object ends all that its source plays, the one-shot too, and a hidden source
        // does not start.
        source.Object.Shown = false;
        source.Play();

        Assert.Empty(Heard(run));
    }

    [Fact]
    public void Whoever_switches_effects_off_cuts_none_that_sounds_already()
    {
        using var run = Start();
        var source = run.Get<Source>("Bird");
        source.Play();
        run.Sound.AreEffectsOff = true;
        // It begins in silence but is still a voice. Whether it is heard is settled as it starts,
        // so switching effects on again does not change it.
        source.PlayOneShot(run.Content.Find<Clip>("low")!);

        Assert.Equal(["pipe 1", "low 0"], Heard(run));

        run.Sound.AreEffectsOff = false;

        Assert.Equal(["pipe 1", "low 0"], Heard(run)); // half a sound would be a fault
    }

    [Fact]
    public void The_listener_turns_down_and_holds_all_but_those_that_ignore_it()
    {
        using var run = Start(""" "playOnWake": true """, """ "playOnWake": true, "ignoresListenerPause": true, "ignoresListenerVolume": true """);
        // Both volumes work on the bird, 0.5 * 0.5 = 0.25. The frog ignores that of the listener
        // and keeps the 0.5 for effects.
        run.Sound.ListenerVolume = 0.5f;
        run.Sound.EffectsVolume = 0.5f;
        run.Advance(0.5);

        Assert.Equal(["pipe 0.25", "low 0.5"], Heard(run));

        run.Sound.IsPaused = true;

        Assert.Equal(["-", "low 0.5"], Heard(run));

        // The frog has played for 1.5 seconds and is over. The bird waits at 0.5, where the pause
        // caught it.
        run.Advance(1);

        Assert.Equal(["-"], Heard(run));
        Assert.Equal(0.5, run.Get<Source>("Bird").Time, 0.02);
    }

    /// <summary>The sentence that somebody was saying goes on where it was, also one that is heard in a pause.</summary>
    [Fact]
    public void Whoever_comes_back_from_another_window_has_missed_nothing()
    {
        using var run = Start(""" "playOnWake": true, "ignoresListenerPause": true """);
        run.Advance(0.5);
        run.Take(new FocusEvent(false));
        // A frame of no length hands over the event without any time passing, so that the sums
        // below stay exact.
        run.Frame(0);
        // An hour behind another window moves neither the clip nor the game. After the press both
        // go on from 0.5, and 0.4 more keeps the clip within its second.
        run.Advance(3600);

        Assert.Equal((0.5, 0.5), (Math.Round(run.Get<Source>("Bird").Time, 2), Math.Round(run.Clock.GameTime, 2)));

        run.Take(new PressEvent(0, Vector2.Zero)); // the window itself hears of it a little later
        run.Frame(0);
        run.Advance(0.4);

        Assert.Equal((0.9, 0.9), (Math.Round(run.Get<Source>("Bird").Time, 2), Math.Round(run.Clock.GameTime, 2)));
    }

    /// <summary>A few things go on in real time, such as the blows of a card fight.</summary>
    [Fact]
    public void Effects_that_began_meanwhile_are_not_heard_all_at_once_by_whoever_comes_back()
    {
        using var run = Start();
        var source = run.Get<Source>("Bird");
        run.Take(new FocusEvent(false));
        run.Frame(0);
        // Only this one stays silent, an effect that plays once. The loop and the speech, which
        // also began while the window was behind, are heard on return.
        source.PlayOneShot(run.Content.Find<Clip>("low")!);
        source.loop = true;
        source.Play();
        run.Sound.Play(run.Content.Find<Clip>("tick")!, SoundKind.Speech);
        run.Take(new FocusEvent(true));
        run.Frame(0);

        Assert.Equal(["low 0", "pipe 1", "tick 1"], Heard(run));
    }

    /// <summary>
    /// What wakes a run that is behind another window, and what does not. Finger 0 has been down at
    /// 0, 0 since before, so 50 is a real move and 3 only a tremble; finger 1 is not down, so its
    /// move is one with nothing pressed.
    /// </summary>
    public static TheoryData<bool, InputEvent> Deeds => new()
    {
        { true, new PressEvent(1, Vector2.Zero) },
        { true, new MoveEvent(0, new Vector2(50, 0)) }, // this finger was down before
        { true, new MouseButtonEvent(1, IsDown: true) },
        { true, new WheelEvent(1) },
        { true, new KeyEvent(Keys.Right, IsDown: true) },
        { false, new MoveEvent(0, new Vector2(3, 0)) }, // it only lies there
        { false, new MoveEvent(1, new Vector2(50, 0)) }, // a mouse on its way to another window
        { false, new KeyEvent(Keys.Right, IsDown: false) },
    };

    /// <summary>Nobody tells the window that it is in front where another one keeps the keyboard, as on a second screen.</summary>
    [Theory, MemberData(nameof(Deeds))]
    public void Time_goes_on_for_whoever_plays_behind_another_window(bool plays, InputEvent deed)
    {
        using var run = Start();
        // Pressed while the window is still in front, since the deeds with finger 0 need it to be
        // down already. None of these frames has a length, so only the last second can count.
        run.Take(new PressEvent(0, Vector2.Zero));
        run.Frame(0);
        run.Take(new FocusEvent(false));
        run.Frame(0);
        run.Take(deed);
        run.Frame(0);
        run.Advance(1);

        Assert.Equal(plays ? 1 : 0, run.Clock.GameTime, 0.01);
    }

    [Theory]
    [InlineData(SoundKind.Speech, "0.25")]
    [InlineData(SoundKind.Word, "0")]
    public void Music_gives_way_to_a_voice_and_a_reward_waits_for_it(SoundKind kind, string musicLeft)
    {
        using var run = Start();
        run.Sound.PlayMusic(run.Content.Find<Clip>("low"));
        // The tune takes a second to fade in; before that its loudness would not show what the
        // voice does to it.
        run.Advance(1.1);
        run.Sound.Play(run.Content.Find<Clip>("pipe")!, kind);
        run.Sound.Play(run.Content.Find<Clip>("prize")!);
        run.Advance(0.2);

        // Speech leaves a quarter of the music, a single word nothing. The reward is already a
        // voice but holds back until the other is done.
        Assert.Equal([$"low {musicLeft}", "pipe 1", "-"], Heard(run));

        // The voice ended after a second. The reward began only then, so it still sounds at 1.7,
        // and the music is back in full.
        run.Advance(1.5);

        Assert.Equal(["low 1", "prize 1"], Heard(run));
    }

    /// <summary>Whoever praises does so a frame after the fanfare was asked for.</summary>
    [Fact]
    public void A_reward_is_heard_in_full_though_praise_comes_with_it()
    {
        using var run = Start();
        run.Sound.Play(run.Content.Find<Clip>("prize")!);
        // The reward must not have begun yet, or it could no longer step back. It waits a moment
        // for just such a voice, and after that for the end of the voice.
        run.Frame(0.016);
        run.Sound.Play(run.Content.Find<Clip>("pipe")!, SoundKind.Speech);
        run.Advance(0.9);

        Assert.Equal(["-", "pipe 1"], Heard(run));

        run.Advance(0.3);

        Assert.Equal(["prize 1"], Heard(run));
    }

    [Fact]
    public void A_long_sound_that_begins_again_takes_the_place_of_the_one_before()
    {
        using var run = Start();
        for (var tap = 0; tap < 10; tap++)
        {
            run.Sound.Play(run.Content.Find<Clip>("glow")!);
            // Shorter than the clip, so without the rule ten voices would pile up. At most the one
            // before may still be fading beside the newest, which is the last in the list.
            run.Advance(0.2);
        }

        Assert.InRange(Heard(run).Count, 1, 2);
        Assert.Equal("glow 1", Heard(run)[^1]);
    }

    [Fact]
    public void The_tune_is_silent_for_a_piece_that_stands_alone()
    {
        using var run = Start();
        run.Sound.PlayMusic(run.Content.Find<Clip>("low"));
        run.Advance(1.1);
        run.Sound.Play(run.Content.Find<Clip>("feast")!);
        // The tune is turned down to nothing but stays a voice, so it can come back by itself when
        // the piece is over.
        run.Advance(0.2);

        Assert.Equal(["low 0", "feast 1"], Heard(run));

        run.Advance(1.5);

        Assert.Equal(["low 1"], Heard(run));

        // A piece that is not heard has no claim to silence: the tune plays on at 1.
        run.Sound.AreEffectsOff = true;
        run.Sound.Play(run.Content.Find<Clip>("feast")!);
        run.Advance(0.2);

        Assert.Equal(["low 1", "feast 0"], Heard(run));
    }

    /// <summary>A voice has -16 LUFS, these effects -24: under a sentence they keep to -28, under a single word to -34.</summary>
    [Theory]
    [InlineData(SoundKind.Speech, "0.63")]
    [InlineData(SoundKind.Word, "0.32")]
    public void A_loud_effect_gives_way_to_a_voice_and_a_quiet_one_stays(SoundKind kind, string left)
    {
        // The effect goes down by what it is above the limit: from -24 to -28 are 4 decibels,
        // which is 10^(-4/20) = 0.63, and to -34 are 10, which is 0.32. The tick has -36, below
        // either limit, and keeps its full loudness.
        using var run = Start();
        run.Sound.Play(run.Content.Find<Clip>("pipe")!, kind);
        run.Advance(0.2);
        run.Sound.Play(run.Content.Find<Clip>("low")!);
        run.Sound.Play(run.Content.Find<Clip>("tick")!);

        Assert.Equal(["pipe 1", $"low {left}", "tick 1"], Heard(run));
    }

    [Fact]
    public void Nobody_talks_over_somebody_else()
    {
        using var run = Start(""" "kind": "Speech" """);
        var bird = run.Get<Source>("Bird");
        bird.Play();
        run.Advance(0.3);
        // The newer voice wins, even a word over a sentence. The bird counts as stopped at once,
        // though its sound may take up to 0.1 seconds to vanish.
        run.Sound.Play(run.Content.Find<Clip>("low")!, SoundKind.Word);

        Assert.False(bird.IsPlaying);

        run.Advance(0.1);

        Assert.Equal(["low 1"], Heard(run));
    }

    [Fact]
    public void Music_fades_when_its_place_is_left_and_begins_anew_when_somebody_comes_back()
    {
        using var run = Start(""" "kind": "Music", "loop": true, "playOnWake": true """);
        var bird = run.Get<Source>("Bird");
        run.Advance(0.5);
        bird.Object.Shown = false;
        // Half of the fade: the source no longer plays, but its voice is still heard at 0.5 and
        // needs as long again.
        run.Advance(0.25);

        Assert.Equal((false, "pipe 0.5"), (bird.IsPlaying, Assert.Single(Heard(run))));

        bird.Object.Shown = true;
        // Long enough for the rest of the old fade, so that only the new voice is left, and that
        // one is at full loudness.
        run.Advance(0.3);

        Assert.Equal((true, "pipe 1"), (bird.IsPlaying, Assert.Single(Heard(run))));
    }

    [Fact]
    public void One_tune_fades_into_the_next_and_the_same_one_goes_on()
    {
        using var run = Start();
        run.Sound.PlayMusic(run.Content.Find<Clip>("low"));
        run.Advance(5.5);
        var tune = run.Sound.Music;
        // Opening a scene does not end the music. Asking for the tune that already plays must give
        // the same voice, or it would begin anew at each change of scene.
        run.Open("Test");
        run.Sound.PlayMusic(run.Content.Find<Clip>("low"));

        Assert.Same(tune, run.Sound.Music);

        run.Sound.PlayMusic(run.Content.Find<Clip>("pipe"));
        // The two cross within a second and meet in the middle at 0.5. After 1.1 seconds the old
        // one is gone, while the new one still sounds although its clip lasts only a second: music
        // repeats.
        run.Advance(0.5);

        Assert.Equal(["low 0.5", "pipe 0.5"], Heard(run));

        run.Advance(0.6);

        Assert.Equal(["pipe 1"], Heard(run));
    }

    [Fact]
    public void A_visit_leaves_no_sound_behind()
    {
        using var run = Start();
        run.Sound.PlayMusic(run.Content.Find<Clip>("low"));
        run.Advance(1);
        // What sounded before falls silent for the visit, and the tune is remembered.
        run.Visit.Begin(TestRun.Files(), TestRun.Components);
        run.Advance(1.1);

        Assert.Empty(Heard(run));

        (run.Sound.ListenerVolume, run.Sound.MusicVolume, run.Sound.IsPaused) = (0, 0, true);
        // The visitor has turned everything down, paused the sound and now asks for a tune of its
        // own. None of it may outlast End: the volumes, the pause and the first tune are as they
        // were.
        run.Sound.PlayMusic(run.Content.Find<Clip>("pipe"));
        run.Visit.End();
        run.Open("Test");
        run.Advance(1.1);

        Assert.Equal(["low 1"], Heard(run));
    }

    /// <summary>Ten in one frame would only be loud. The others count on, in silence.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(0.05, 1)]
    [InlineData(0.07, 2)]
    public void The_same_sound_starts_again_after_a_moment(double later, int heard)
    {
        using var run = Start();
        run.Sound.Play(run.Content.Find<Clip>("pipe")!);
        // The second one is heard only when enough time has passed since the first: 0.05 is too
        // soon, 0.07 is enough.
        run.Frame(later);
        // The streak picks the second entry of the clip's climbs, 12 semitones, which is an octave
        // and so twice the speed. It counts in a silent voice as well.
        run.Sound.Play(run.Content.Find<Clip>("pipe")!, streak: 1);

        Assert.Equal(heard, Heard(run).Count(voice => voice == "pipe 1"));
        Assert.Equal((2, 2), (run.Sound.Voices.Length, run.Sound.Voices[1].Speed));
    }

    [Fact]
    public void Counting_voices_makes_no_garbage()
    {
        using var run = Start(""" "loop": true, "playOnWake": true """);
        run.Sound.PlayMusic(run.Content.Find<Clip>("low"));
        // Lets the music fade in and the first allocations pass before counting begins.
        run.Advance(1);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 1000; i++)
            run.Frame(0.016);

        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1000);
    }

    /// <summary>A scene with one or two sources.</summary>
    private static Run Start(string faders = "", string? others = null) => TestRun.Scene(
        $$"""
        {
          "name": "Test",
          "children": [
            { "name": "Bird", "Source": { "clip": "pipe"{{Further(faders)}} } },
            { "name": "Frog", "Source": { "clip": "low"{{Further(others)}} } }
          ]
        }
        """, sounds);

    /// <summary>
    /// Brings its own comma, as the faders follow the clip in the JSON. With none there must be no
    /// comma, or the scene could not be read.
    /// </summary>
    private static string Further(string? faders) => string.IsNullOrEmpty(faders) ? "" : $", {faders}";

    /// <summary>What the device plays now: the sound and how loud it is; "-" for one that waits.</summary>
    private static List<string> Heard(Run run)
    {
        // Voices are named by comparing their clips with these. A clip that is missing here makes
        // First throw, so a new sound for these tests has to be added.
        string[] names = ["pipe", "low", "tick", "feast", "prize", "glow"];
        List<string> heard = [];
        // Loudness is rounded to two places and loses its trailing zeros, so full loudness reads
        // "1". The invariant culture keeps the decimal point on machines that write a comma.
        foreach (var voice in run.Sound.Voices)
            heard.Add(voice.IsSounding ? FormattableString.Invariant($"{names.First(name => run.Content.Find<Clip>(name) == voice.Clip)} {voice.Loudness:0.##}") : "-");
        return heard;
    }
}
