using Lumenwise.Minigames.Bounce.Rings;
using Lumenwise.Minigames.Bounce.Rings.Menus;
using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Tests.Minigames;

/// <summary>The rings as they are shipped, with somebody at the arrow keys.</summary>
internal sealed class RingGame : PlayedGame
{
    private readonly double framesASecond;
    private readonly HashSet<Keys> held = [];

    /// <param name="level">Begins in this one; without it in the menu.</param>
    public RingGame(int? level = null, double framesASecond = 60, MinigamesVersion version = MinigamesVersion.Version1, string dataFolder = "", params (string, string)[] files)
        : base("bounce", level is null ? "Main_Menu" : "Play", framesASecond, version, () => Prepare(level), files, dataFolder)
    {
        this.framesASecond = framesASecond;
        if (level is not null)
            Until(HasBegun);
    }

    public string Scene => Run.Scenes.Current.Name;
    public GamePlayManager Rules => Run.Newest<GamePlayManager>()!;
    public MainCharacterController Ball => Run.Newest<MainCharacterController>()!;
    public UIMainGameMenu Menu => Run.Newest<UIMainGameMenu>()!;
    public Vector2 Speed => Ball.myBody!.Velocity;
    public float X => Ball.Object.WorldPosition.X;
    public float Y => Ball.Object.WorldPosition.Y;
    public bool HasWon => Ball.playerStatus == PlayerStatus.WIN;
    public bool IsAtRest => Speed.Length() < 0.05f;

    public void Hold(Keys key, bool isHeld = true)
    {
        if (isHeld ? held.Add(key) : held.Remove(key))
            Run.Take(new KeyEvent(key, isHeld));
    }

    /// <summary>The level that is played, from its start.</summary>
    public void Again()
    {
        Run.Open("Play");
        Until(HasBegun);
    }

    /// <summary>To the left or to the right; 0 lets go.</summary>
    public void Steer(int way)
    {
        Hold(Keys.Left, way < 0);
        Hold(Keys.Right, way > 0);
    }

    public void Jump(bool isHeld = true) => Hold(Keys.Up, isHeld);

    /// <summary>Until the frame that is nearest to this moment of game time.</summary>
    public void WaitTo(double moment) => Until(() => Run.Clock.GameTime + 0.5 / framesASecond >= moment);

    /// <summary>Puts the ball there, at rest.</summary>
    public void Put(float x, float y, PlayerSize size = PlayerSize.SMALL) => Run.Do(() =>
    {
        Ball.setSize(size);
        Ball.Object.WorldPosition = new Vector3(x, y, 0);
        Ball.setV(Vector2.Zero);
    });

    private bool HasBegun() => Rules.RingNumber > 0 && Ball.IsGrounded && IsAtRest;

    private static void Prepare(int? level)
    {
        Run.Current.Story.ProfileName = "Ann";
        GameData.Instance.currentLevel = level ?? 1;
    }
}
