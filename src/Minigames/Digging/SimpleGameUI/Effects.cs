namespace Corvane.SimpleGameUI;

/// <summary>What lies over the whole screen: four shades that come and go, and one line of text.</summary>
public sealed class Effects : Component
{
    private const float FlashSpeed = 0.5f;

    public Drawn? flashImage;

    /// <summary>Over the game, below all signs.</summary>
    public Drawn? gameFaderImage;

    public Label? messenger;

    /// <summary>Dims a game that rests.</summary>
    public Drawn? pauseFaderImage;

    /// <summary>Between two levels.</summary>
    public Drawn? screenFaderImage;

    private Fader flash = new(null);
    private Fader gameFader = new(null);
    private Fader pauseFader = new(null);
    private Fader screenFader = new(null);
    private float growth;
    private float messageOpacity;
    private float messageTime;

    public bool isBusy => IsAnyFaderShown || isMessengerShown;
    public bool isMessengerShown => messenger is { Object.Shown: true };
    public bool IsAnyFaderShown => flash.IsShown || gameFader.IsShown || pauseFader.IsShown || screenFader.IsShown;
    public bool IsScreenFaderShown => screenFader.IsShown;

    /// <summary>Its shade is as dark, or as clear, as it was told to be.</summary>
    public bool IsScreenFaded => screenFader.IsThere;

    /// <summary>Shows a text for so many seconds; then it fades within one more.</summary>
    /// <param name="scaleStep">How much it grows in a second.</param>
    public void Message(float fontSize, Color color, string text, float sustain, float scaleStep)
    {
        if (messenger is null)
            return;

        (messenger.text, messenger.size, messenger.colour) = (text, fontSize, color);
        (messageTime, messageOpacity, growth) = (sustain, color.A / 255f, scaleStep);
        FadeMessage(messageOpacity);
        messenger.Object.Scale = Vector3.One;
        messenger.Object.Shown = true;
    }

    public void HideMessage() => messenger?.Object.Shown = false;

    /// <param name="speed">How much of it goes in a second.</param>
    public void Flash(Color color, float speed)
    {
        flash.Paint(color);
        flash.Fade(-MathF.Abs(speed), 0);
    }

    /// <summary>A white one, always as fast.</summary>
    public void Flash(float speed) => Flash(Color.White, FlashSpeed);

    /// <param name="offset">How much of it comes in a second, or goes if it is less than 0.</param>
    public void SetGameFader(float offset) => gameFader.Fade(offset);

    public void SetGameFader(float offset, Color color)
    {
        gameFader.Paint(color);
        gameFader.Fade(offset);
    }

    public void SetScreenFader(float offset) => screenFader.Fade(offset);

    /// <summary>The same with an end: no darker than this.</summary>
    public void SetPauseFader(float offset, float target)
    {
        target = MathF.Abs(target);
        if (offset > 0 && !pauseFader.IsShown && target >= pauseFader.Opacity)
            pauseFader.Opacity = 0;
        pauseFader.Fade(offset, offset > 0 ? target : 0);
    }

    public void HidePauseFader() => pauseFader.Hide();

    /// <summary>All is dark at once.</summary>
    public void CloseScreen() => screenFader.Close();

    protected override void OnCreated()
    {
        HideMessage();
        (flash, gameFader, pauseFader, screenFader) = (new(flashImage), new(gameFaderImage), new(pauseFaderImage), new(screenFaderImage));
    }

    protected override void OnFrame()
    {
        UpdateMessage((float)Run.Clock.FrameTime);
        var time = (float)Run.Clock.RealFrameTime;
        flash.Update(time);
        gameFader.Update(time);
        pauseFader.Update(time);
        screenFader.Update(time);
    }

    private void UpdateMessage(float time)
    {
        if (messenger is null || !isMessengerShown || time == 0)
            return;

        messenger.Object.Scale += new Vector3(growth * time, growth * time, 0);
        if (messageTime > 0)
        {
            messageTime -= time;
            return;
        }

        messageOpacity -= time;
        if (messageOpacity < 0)
            HideMessage();
        else
            FadeMessage(messageOpacity);
    }

    /// <summary>With all that belongs to it, if it has a group.</summary>
    private void FadeMessage(float opacity)
    {
        if (messenger!.Object.Get<Group>() is { } group)
            group.opacity = opacity;
        else
            messenger.colour = messenger.colour.Fade(opacity);
    }

    /// <summary>One of the shades. It fades in real time, also in a pause.</summary>
    private sealed class Fader
    {
        private readonly Drawn? image;
        private float offset;
        private float target;

        public Fader(Drawn? image)
        {
            this.image = image;
            Paint(Colours.Ink);
            Hide();
        }

        public bool IsShown => image is { Object.Shown: true };
        public bool IsThere => image is null || Opacity == target;

        public float Opacity
        {
            get;
            set
            {
                field = value;
                image?.colour = image.colour.Fade(value);
            }
        }

        public void Paint(Color colour)
        {
            image?.colour = colour;
            Opacity = colour.A / 255f;
        }

        public void Fade(float by) => Fade(by, by > 0 ? 1 : by < 0 ? 0 : target);

        public void Fade(float by, float to)
        {
            (offset, target) = (by, to);
            image?.Object.Shown = true;
            if (by < 0 && Opacity <= 0) // clear already: it would only stay in the way
                Hide();
        }

        public void Close()
        {
            (Opacity, target, offset) = (1, 1, 0);
            image?.Object.Shown = true;
        }

        public void Hide()
        {
            (Opacity, target, offset) = (0, 0, 0);
            image?.Object.Shown = false;
        }

        public void Update(float time)
        {
            if (offset == 0 || offset > 0 == Opacity >= target)
                return;

            var next = Opacity + offset * time;
            var isThere = offset > 0 ? next >= target : next <= target;
            Opacity = isThere ? target : next;
            if (!isThere)
                return;

            offset = 0;
            if (Opacity == 0)
                Hide();
        }
    }
}
