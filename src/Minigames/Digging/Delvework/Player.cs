using Microsoft.Xna.Framework.Input;

namespace Delvework;

/// <summary>The digger in his cart: it rolls and digs by itself, up and down he changes the row.</summary>
public sealed class Player : DelveworkTile
{
    /// <summary>So far from the left edge of the view he comes, and so does the mole.</summary>
    public const float StartDistance = 2;

    private const double EndPause = 1.5;

    // Tiles stand in the middle of their cells: there the last one ends, and the view with it.
    private const float HalfTile = 0.5f;

    // In game seconds. Gold that comes later begins a new streak.
    private const double StreakPause = 0.8;

    private const float MessageSize = 32;
    private const float MessageTime = 1;

    public string completed = "Level Completed!";

    /// <summary>Stays where he was caught.</summary>
    public GameObject? outro;

    public SoundSettings soundSettings = new();

    private double foundAt = double.NegativeInfinity;
    private float startX;
    private int streak;

    /// <summary>Told when he has come to the end of the level.</summary>
    public Action? Arrived { get; set; }

    /// <summary>Told when a firenut has got him, while he is still there.</summary>
    public Action? Blasted { get; set; }

    /// <summary>Told what he digs out, before it is gone.</summary>
    public Action<DelveworkTile>? Digging { get; set; }

    /// <summary>Told when he runs into something that he can't dig.</summary>
    public Action? Stopped { get; set; }

    private static SimpleGameUI? Shell => SimpleGameUI.instance;

    private Tilelayer Layer => settings!.layer!;
    private Vector3 At => Object.WorldPosition;

    /// <summary>One row up, if nothing is in the way.</summary>
    [Callable]
    public void Up()
    {
        if (At.Y < CameraHelpers.OrthographicBounds().Size.Y / 2 - 1)
            Go(0, 1);
    }

    [Callable]
    public void Down()
    {
        if (At.Y > 1 - CameraHelpers.OrthographicBounds().Size.Y / 2)
            Go(0, -1);
    }

    [Callable]
    public void Left() => Go(-1, 0);

    [Callable]
    public void Right() => Go(1, 0);

    /// <summary>How it sounds when he digs this out. Gold beside gold sounds higher and higher.</summary>
    public void PlayPickupSound(string identifier)
    {
        if (settings!.FindPickup(identifier) is not { } pickup)
        {
            soundSettings.dig.Play();
            return;
        }

        streak = Run.Clock.GameTime < foundAt + StreakPause ? streak + 1 : 0;
        foundAt = Run.Clock.GameTime;
        pickup.sound.Play(streak);
    }

    /// <summary>A stone or the mole has got him.</summary>
    public void Kill()
    {
        if (!Object.IsActive)
            return;

        Lose();
        outro?.Copy(Run.Scenes.Current, At).Shown = true;
    }

    /// <summary>A firenut has got him.</summary>
    public void KilledByExplosion()
    {
        if (!Object.IsActive)
            return;

        Lose();
        soundSettings.explosion.Play();
        Blasted?.Invoke();
    }

    protected override void OnFirstFrame()
    {
        startX = At.X;
        var view = CameraHelpers.OrthographicBounds();
        Object.WorldPosition = At with { X = view.Min.X - StartDistance };
        if (settings!.mole is not { } mole)
            return;

        mole.Object.WorldPosition = At;
        mole.Object.Shown = false;
    }

    // In steps of physics, so that a level goes alike on every device.
    protected override void OnPhysicsStep()
    {
        if (Timing.Paused)
            return;

        TakeKeys();
        Layer.SetTile(At.X, At.Y, this);
        if (settings!.scrollEnabled)
            Roll();
        if (Object.IsActive)
            Dig();
    }

    private void TakeKeys()
    {
        var keys = Run.Input;
        if (keys.IsKeyPressed(Keys.Up) || keys.IsKeyPressed(Keys.W))
            Up();
        else if (keys.IsKeyPressed(Keys.Down) || keys.IsKeyPressed(Keys.S))
            Down();
        if (settings!.scrollEnabled)
            return;

        if (keys.IsKeyPressed(Keys.Left) || keys.IsKeyPressed(Keys.A))
            Left();
        else if (keys.IsKeyPressed(Keys.Right) || keys.IsKeyPressed(Keys.D))
            Right();
    }

    private void Go(int columns, int rows)
    {
        if (Timing.Paused || !Object.IsActive)
            return;

        // Where he comes from nothing lies yet: the first column says which rows he can take.
        if (IsBlocked(MathF.Max(At.X + columns, settings!.Begin), At.Y + rows))
        {
            Stopped?.Invoke();
            return;
        }

        Object.WorldPosition += new Vector3(columns, rows, 0);
    }

    private bool IsBlocked(float x, float y) => Layer.GetTile(x, y) is { } tile && Settings.IsType(tile.Object.Name, settings!.obstacles);

    private void Roll()
    {
        var before = At.X;
        var x = before + settings!.speed * (float)Run.Clock.PhysicsStep;
        var isStopped = IsBlocked(x + 0.5f, At.Y);
        if (isStopped)
            x = MathF.Round(before);
        Object.WorldPosition = At with { X = x };
        Layer.SetTile(x, At.Y, this);
        if (isStopped)
            Stopped?.Invoke();

        var camera = Run.Stage.MainCamera!.Object;
        var left = settings.End - HalfTile - CameraHelpers.OrthographicBounds().Max.X;
        if (x >= startX && left > 0)
        {
            camera.WorldPosition += new Vector3(MathF.Min(left, x - before), 0, 0);
            settings.mole?.Object.Shown = true;
        }

        if (x > settings.End)
            Arrive();
    }

    private void Arrive()
    {
        Arrived?.Invoke();
        Object.Destroy();
        if (Shell is not { } shell)
            return;

        shell.KeepWin();
        shell.screenSettings.effects?.Message(MessageSize, Color.White, completed, MessageTime, 0);
        shell.Delay(shell.LevelUp, EndPause);
    }

    private void Dig()
    {
        if (Layer.GetTile(At.X, At.Y) is not DelveworkTile tile || tile == this)
            return;

        var name = tile.Object.Name;
        PlayerData.Get(0)!.scoreboard += settings!.GetPoints(name);
        PlayPickupSound(name);
        Digging?.Invoke(tile);
        if (tile is FallingTile)
        {
            if (Settings.IsType(name, settings.lethalOnImpact))
            {
                Kill();
                Object.Destroy();
            }
            else
                tile.ChainExplosions(Layer);
        }

        tile.Erase();
    }

    private void Lose()
    {
        Shell?.GameOver(EndPause);
        Run.Log.Write("Game Over");
    }

    public sealed class SoundSettings
    {
        public AudioProperties explosion = new();
        public AudioProperties dig = new();
    }
}
