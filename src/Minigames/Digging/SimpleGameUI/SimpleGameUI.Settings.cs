namespace Corvane.SimpleGameUI;

public sealed partial class SimpleGameUI
{
    /// <summary>The music goes on from level to level, if the player wants any.</summary>
    public sealed class MusicSettings
    {
        public Source? audioSource;

        private static bool IsOff => Run.Current.Preferences.GetInt(MusicKey) != 0;

        public void Init(GameObject parent) => audioSource ??= parent.Get<Source>() ?? parent.Add(new Source { kind = SoundKind.Music, loop = true });

        public void Play()
        {
            if (!IsOff)
                audioSource?.Play();
        }

        public void SetPause(bool isPaused)
        {
            if (isPaused)
                audioSource?.Pause();
            else if (!IsOff && audioSource is { } source)
            {
                source.Resume();
                if (!source.IsPlaying)
                    source.Play();
            }
        }

        /// <summary>Until the next scene says what comes.</summary>
        public void Stop() => audioSource?.Pause();
    }

    public sealed class PlayerSettings
    {
        public int lives = 3;
    }

    /// <summary>Any of them can be missing.</summary>
    public sealed class ScreenSettings
    {
        public About? about;
        public Effects? effects;
        public GameOver? gameOver;
        public Home? home;
        public InGame? inGame;
        public Loader? loader;

        /// <summary>A number shows how far it is.</summary>
        public bool loadingProgress = true;

        public Pause? pause;

        /// <summary>The pause screen is the first one, too.</summary>
        public bool pauseAsMain;

        public Reset? reset;
        public Settings? settings;

        /// <summary>While one of them is shown, nobody plays.</summary>
        internal Component?[] Panels => field ??= [home, about, gameOver, pause, settings, loader, reset];
    }
}
