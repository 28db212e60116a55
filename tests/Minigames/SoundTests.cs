/*
 * Visits a mini-game twice in one run to check that its sound switch works and is remembered. In
 * the first visit the buttons are heard until the switch turns the sound off; the second begins
 * silent, until the same switch turns it on again. After each visit the scene Square must be
 * heard, however the game was left. A row gives the kind of sound, the bundle, two scenes to open
 * in turn and the buttons to tap.
 */
using Lumenwise.Game.Playing;

namespace Lumenwise.Tests.Minigames;

public sealed class SoundTests
{
    private const double TimeToBegin = 4; // real seconds, as is the next one
    private const double TimeToCome = 0.7;

    private static readonly ContentFolder content = new(TestRun.ContentFolder());
    /// <summary>
    /// Read only for paths that the shipped content lacks. Its Bell plays the tap clip that IsHeard
    /// looks for.
    /// </summary>
    private static readonly TestFiles village = new(("scenes/Square", """{ "name": "Square", "Canvas": {}, "children": [ { "name": "Bell", "Frame": {}, "Button": { "sound": "tap" } } ] }"""));

    /// <summary>The last tap but one goes to the switch. Whoever comes back to the game finds it as he has left it; the village always sounds.</summary>
    [Theory]
    [InlineData(SoundKind.Effect, "ball-throwing", "Logo", "Level1", "PauseButton", "EffectSwitch", "GoOn")]
    [InlineData(SoundKind.Effect, "balloons", "Splash", "Menu", "ConsentNo", "SoundToggle", "WayOut")]
    [InlineData(SoundKind.Effect, "bounce", "Main_Menu", "Play", "PauseButton", "SoundSwitch", "GoOn")]
    [InlineData(SoundKind.Effect, "bounce", "Main_Menu", "main", "WayOut", "Stay", "SoundToggle", "WayOut")]
    [InlineData(SoundKind.Effect, "card-battle", "scn_menu", "scn_menu", "WayOut", "Stay", "SoundSwitch", "WayOut")]
    [InlineData(SoundKind.Effect, "cubes", "Level 1", "Level 2", "PauseButton", "EffectSwitch", "GoOn")]
    [InlineData(SoundKind.Effect, "digging", "Start", "DigHome", "HomeGear", "EffectsSwitch", "SwitchesClose")]
    [InlineData(SoundKind.Effect, "line-drawing", "Boot", "Start", "Gear", "EffectSwitch", "Gear")]
    [InlineData(SoundKind.Effect, "maze", "GamePlay", "GamePlay", "Gear", "SoundSwitch", "SettingsClose")]
    [InlineData(SoundKind.Effect, "plane", "Gameplay", "Gameplay", "WayOut", "Stay", "SoundOn", "WayOut")]
    [InlineData(SoundKind.Effect, "platformer", "Title", "Title", "Gear", "SoundToggle", "SettingsClose")]
    [InlineData(SoundKind.Effect, "table-ball", "Scene", "Scene", "Gear", "SoundOn", "SettingsDone")]
    [InlineData(SoundKind.Effect, "word-wheel", "Splash", "MainScene", "SoundsButton", "EffectsSwitch", "SoundsOk")]
    [InlineData(SoundKind.Music, "ball-throwing", "Logo", "Level1", "PauseButton", "MusicSwitch", "GoOn")]
    [InlineData(SoundKind.Music, "balloons", "Splash", "Menu", "ConsentNo", "SoundToggle", "WayOut")]
    [InlineData(SoundKind.Music, "bounce", "Main_Menu", "Play", "PauseButton", "SoundSwitch", "GoOn")]
    [InlineData(SoundKind.Music, "bounce", "Main_Menu", "main", "WayOut", "Stay", "SoundToggle", "WayOut")]
    [InlineData(SoundKind.Music, "card-battle", "scn_menu", "scn_menu", "WayOut", "Stay", "SoundSwitch", "WayOut")]
    [InlineData(SoundKind.Music, "cubes", "Level 1", "Level 2", "PauseButton", "MusicSwitch", "GoOn")]
    [InlineData(SoundKind.Music, "digging", "Start", "DigHome", "HomeGear", "MusicSwitch", "SwitchesClose")]
    [InlineData(SoundKind.Music, "line-drawing", "Boot", "Start", "Gear", "MusicSwitch", "Gear")]
    [InlineData(SoundKind.Music, "maze", "GamePlay", "GamePlay", "Gear", "MusicSwitch", "SettingsClose")]
    [InlineData(SoundKind.Music, "plane", "Gameplay", "Gameplay", "WayOut", "Stay", "MusicOn", "WayOut")]
    [InlineData(SoundKind.Music, "platformer", "Title", "Title", "Gear", "MusicToggle", "SettingsClose")]
    [InlineData(SoundKind.Music, "table-ball", "Scene", "Scene", "Gear", "SoundOn", "SettingsDone")]
    [InlineData(SoundKind.Music, "word-wheel", "Splash", "MainScene", "SoundsButton", "MusicSwitch", "SoundsOk")]
    public void What_is_switched_off_in_a_game_is_silent_there_until_it_is_wanted_again(SoundKind kind, string game, string first, string scene, params string[] taps)
    {
        using var run = new Run(path => content.Read(path) ?? village.Read(path), TestRun.Components);
        run.Open("MinigameLoader");
        // Square names no music itself, so the Music rows rely on this clip to be heard there.
        run.Sound.PlayMusic(run.Content.Find<Clip>("village"));
        foreach (var isOn in new[] { true, false })
        {
            run.Do(() => run.Visit.Begin(content.Part($"bundles/{game}").Read));
            // No time passes between this scene and the next; only the second one is given
            // TimeToBegin.
            run.Open(first);
            Open(scene);

            // These checks also do the tapping that leads to the switch. For maze, Gear is tapped
            // here, then the switch, and SettingsClose last.
            Assert.All(taps[..^2], button => Assert.Equal(isOn, IsHeard(button)));
            Tap(taps[^2]);
            // The switch has just turned things round, so the last button is silent in the first
            // visit and heard in the second.
            Assert.Equal(!isOn, IsHeard(taps[^1]));

            // The visit ends before Square opens, so that the game's setting no longer applies
            // when Bell is tapped.
            run.Visit.End();
            Open("Square");
            Assert.True(IsHeard("Bell"));
        }

        void Open(string name)
        {
            run.Open(name);
            run.Advance(TimeToBegin);
        }

        void Tap(string name)
        {
            // Time passes before the button is looked up, so the tap goes to where it stands by
            // then.
            run.Advance(TimeToCome);
            var at = Hand.MiddleOf(run.Root.Find(name)!);
            run.Tap(at.X, at.Y);
        }

        bool IsHeard(string button)
        {
            Tap(button);
            var voices = run.Sound.Voices.ToArray();
            // Even a silenced tap has to leave a voice. That proves the button was hit; without it
            // a missed tap would pass for silence. In the Music rows the tap proves no more than
            // this, and a voice of kind Music has to sound.
            Assert.Contains(voices, voice => voice.Clip == run.Content.Find<Clip>("tap"));
            return voices.Any(voice => voice is { IsSounding: true, Loudness: > 0 } && voice.Kind == kind);
        }
    }
}
