using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using Lumenwise.App.Device;
using Lumenwise.App.Painting;
using Microsoft.Xna.Framework.Graphics;
using Microsoft.Xna.Framework.Input;
using SkiaSharp;

namespace Lumenwise.App;

/// <summary>Shows a run and lets the player into it.</summary>
internal sealed class Window : Microsoft.Xna.Framework.Game
{
    /// <summary>So the log tells how long a start took.</summary>
    public const string FirstPicture = "The first picture came after";

    // Whoever has just done something gets every frame.
    private const double Alert = 0.5;

    // While the window is put away, so many frames are played as one.
    private const int Asleep = 3;

    private readonly Afterimage afterimage = new();
    private readonly ConcurrentQueue<TaskCompletionSource> callers = [];
    private readonly GraphicsDeviceManager graphics;
    private readonly Pace pace = new();
    private readonly Action<double> play;
    private readonly Rhythm rhythm = new();
    private readonly List<Action> shots = [];
    private readonly Slumber slumber = new();
    private Hands? hands;
    private bool hasShown;
    private bool isAskedToClose;
    private bool isAway;
    private bool isNewScene;
    private bool isOpen;
    private bool isPainted;
    private bool isWiped;
    private bool hasWindow;
    private bool keepsScreenOn = true; // MonoGame has asked for it
    private Painter painter;
    private Run run = null!;
    private int frames;
    private Point sizeBefore;
    private Speakers? speakers;

    /// <param name="play">Plays a frame of so many seconds.</param>
    /// <param name="isUpright">Higher than it is wide.</param>
    public Window(Action<double> play, bool isUpright = false)
    {
        this.play = play;
        Libraries.DemandScreen();
        NativeHeap.KeepSmall();
        Sdl.IgnoreGamepads();
        Sdl.TakeFirstTap();
        var size = FirstSize(isUpright ? new Point(720, 1280) : new Point(1280, 720));
        graphics = new GraphicsDeviceManager(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredBackBufferWidth = size.X,
            PreferredBackBufferHeight = size.Y,
            PreferredDepthStencilFormat = DepthFormat.None,
            HardwareModeSwitch = false,
        };
        // Otherwise the window would be wiped after each picture that is painted elsewhere.
        graphics.PreparingDeviceSettings += (_, settings) =>
            settings.GraphicsDeviceInformation.PresentationParameters.RenderTargetUsage = RenderTargetUsage.PreserveContents;
        (Window.Title, Window.AllowUserResizing) = ("Lumenwise", true);
        (IsMouseVisible, IsFixedTimeStep, InactiveSleepTime) = (true, false, TimeSpan.Zero);
        painter = MakePainter();
    }

    private Pane Pane => Pane.Fit(Size, run.Screen.Size);
    private Point Size => new(GraphicsDevice.PresentationParameters.BackBufferWidth, GraphicsDevice.PresentationParameters.BackBufferHeight);

    /// <summary>Asked after each frame: whether to close.</summary>
    public Func<bool>? IsOver { get; init; }

    /// <summary>Other windows may come forward, and the run doesn't hear of it: several scripts play at once.</summary>
    public bool KeepsFocus { get; init; }

    /// <summary>Told when the player, or the system, has closed the window. The run's last frame can still be played.</summary>
    public Action? Closed { get; init; }

    /// <summary>The first picture was shown: somebody plays.</summary>
    public bool IsPlayed => hasShown;

    /// <summary>There is nothing left to paint on.</summary>
    public bool IsLost { get; set; }

    /// <summary>What the run does while the window opens. The first frame waits for it.</summary>
    public Task? Opening { get; set; }

    /// <summary>From now on this run is played.</summary>
    public void Show(Run run)
    {
        (this.run, isNewScene) = (run, true);
        TellRhythm(run.Scenes.Current.Name);
        run.Drawing += Paint;
        run.PictureAsked += path => shots.Add(() => TrySavePicture(path));
        run.Scenes.Loaded += () =>
        {
            painter.Turn();
            isNewScene = true;
            TellRhythm(run.Scenes.Current.Name);
            if (hasShown)
                GC.Collect(0); // what building it has left; later it would cost a frame in play
        };
    }

    /// <summary>Saves a picture of the next frame.</summary>
    public void Shoot(string path) => shots.Add(() => SavePicture(path));

    /// <summary>Closes the window, as its own button does. False if that was asked for before. Any thread may ask.</summary>
    public bool TryClose() => !Interlocked.Exchange(ref isAskedToClose, true);

    /// <summary>Shows the window that is hidden behind others. Any thread may ask; the task ends when it is done.</summary>
    public Task ComeForward()
    {
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        callers.Enqueue(done);
        return done.Task;
    }

    protected override void LoadContent()
    {
        speakers = new Speakers();
        painter.Practise();
    }

    protected override void Update(GameTime gameTime)
    {
        if (!hasWindow)
        {
            hasWindow = true; // only after this first update
            return;
        }

        if (!isOpen)
            Open();
        RememberPictures();
        isPainted = false;
        run.Screen.Window = Size;
        isAway = hasShown && Sdl.IsAway(Window.Handle);
        hands!.Look();
        KeepScreenOn(!isAway && !run.Clock.IsAway && !run.IsAlone);
        frames = isAway ? Asleep : isNewScene || run.Clock.RealTime < run.LastInput + Alert ? 1 : afterimage.NextToSee;
        var seconds = pace.Next(run.Clock.FrameRate, frames);
        rhythm.Count(pace.Work, frames / run.Clock.FrameRate);
        play(hasShown ? seconds : 0); // what waits for the first picture would else come before it
        speakers!.Follow(run.Sound);
        hands.IsWriting = run.Focus.IsWriting;
        if (!isPainted)
            SuppressDraw();
        while (callers.TryDequeue(out var caller))
        {
            Sdl.Raise(Window.Handle);
            caller.SetResult();
        }

        if (run.IsOver || isAskedToClose || IsOver?.Invoke() == true)
            Exit();
    }

    protected override void EndRun()
    {
        IsLost = true; // the run's last frame comes after the painter has gone
        if (isOpen)
            Closed?.Invoke();

        // A texture is changed only when all that was painted before is done. Where the processor paints, its threads would else wait for each other
        // for ever, if the screen goes away in the middle of a picture.
        using var last = new Texture2D(GraphicsDevice, 1, 1);
        last.SetData([Color.Black]);
    }

    protected override void UnloadContent()
    {
        TellRhythm("");
        painter.Dispose();
        speakers?.Dispose();
    }

    protected override void EndDraw()
    {
        base.EndDraw();
        if (isNewScene)
            painter.Expect(run.Scenes.Current); // the first picture comes before those that may follow
        isNewScene = false;
        if (hasShown)
            return;

        hasShown = true;
        using var program = Process.GetCurrentProcess();
        var seconds = (TimeProvider.System.GetLocalNow().DateTime - program.StartTime).TotalSeconds;
        run.Log.Write(string.Create(CultureInfo.InvariantCulture, $"{FirstPicture} {seconds:0.000} seconds"));
        GC.Collect(2, GCCollectionMode.Aggressive); // what the start has left: nothing moves yet, and nobody needs its memory again
    }

    /// <summary>As the screens are drawn. Larger on a large screen, where that would be a stamp; or smaller: all of it must be seen.</summary>
    private static Point FirstSize(Point drawn)
    {
        const double share = 2 / 3.0; // of the free screen's width or height
        const int titleBar = 40; // a desktop that keeps room for its own bar gives windows one, too

        if (Sdl.FreeScreen() is not { } free)
            return drawn;

        var room = free.Height - (free.Height < GraphicsAdapter.DefaultAdapter.CurrentDisplayMode.Height ? titleBar : 0);
        var largest = Math.Min((double)free.Width / drawn.X, (double)room / drawn.Y);
        var scale = Math.Max(Math.Min(1, largest), largest * share);
        return new Point((int)(drawn.X * scale), (int)(drawn.Y * scale));
    }

    private void Open()
    {
        Opening?.GetAwaiter().GetResult();
        var isInHand = run.Sensors != MotionSensors.None;
        hands = new Hands(Window, isInHand, pixel => Pane.ToView(pixel), isInHand ? new HeldMouse(Take).Take : Take, () => isWiped = true);
        GraphicsDevice.Present(); // an empty picture: where the processor paints, only the next one is as large as the desktop has made the window
        isOpen = true;
    }

    private void KeepScreenOn(bool isOn)
    {
        if (isOn != keepsScreenOn)
            Sdl.KeepScreenOn(keepsScreenOn = isOn);
    }

    private Painter MakePainter() => new(graphics, new Press(path => run.Content.Read(path)));

    // Some graphics cards forget in their sleep what was painted, and tell nobody.
    private void RememberPictures()
    {
        if (!slumber.HasBeen)
            return;

        painter.Dispose();
        painter = MakePainter();
        isNewScene = isWiped = true;
    }

    private void TellRhythm(string nextScene)
    {
        if (rhythm.Turn(nextScene) is { } story)
            run.Log.Write(story);
    }

    private void Take(InputEvent happened)
    {
        if (happened is KeyEvent { Key: Keys.F11, IsDown: true })
            graphics.ToggleFullScreen();
        else if (!KeepsFocus || happened is not FocusEvent)
            run.Take(happened);
    }

    private void Paint()
    {
        if (IsLost)
            return;

        if (!isOpen)
        {
            painter.Prepare(run.Stage.Painting, Pane.Fit(new Point(graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight), run.Screen.Size).Scale);
            return;
        }

        if (isAway && shots.Count == 0 && !run.Stage.Painting.HasPictures)
        {
            isWiped = true;
            return;
        }

        var isTheSame = afterimage.Matches(run.Stage.Painting, frames);
        var looksBetter = painter.Improve() | Size != sizeBefore | isWiped;
        if (isTheSame && !looksBetter && hasShown && shots.Count == 0)
            return;

        painter.Paint(run.Stage.Painting, Pane, looksBetter ? 0 : afterimage.Same);
        (isPainted, isWiped, sizeBefore) = (true, false, Size);
        if (shots.Count == 0)
            return;

        foreach (var shoot in shots)
            shoot();
        shots.Clear();
        painter.Paint(run.Stage.Painting, Pane, afterimage.Same); // the photographs took its place
    }

    // The disk may be full, or the folder locked. The game goes on without its picture.
    private void TrySavePicture(string path)
    {
        try
        {
            SavePicture(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Disk.Delete(path); // half of it would take the room of the next save
            run.Log.Write($"The picture {path} could not be kept: {e.Message}", LogType.Warning);
        }
    }

    private void SavePicture(string path)
    {
        var pixels = painter.Photograph(run.Stage.Painting, Pane);
        using var picture = SKImage.FromPixelCopy(new SKImageInfo(Size.X, Size.Y, SKColorType.Rgba8888, SKAlphaType.Opaque), pixels);
        using var file = HeldFiles.Change(path, () => File.Create(path));
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        png.SaveTo(file);
    }
}
