/*
 * Keeps the rings, lives, stars and points of one level and moves the ball between living, dead
 * and won. Ini has to run after the map is built, because it takes the number of rings and the
 * ball's place from it. Lives and rings change through messages, whose handlers are added in
 * OnCreated and removed in OnDestroyed. KillPlayer leads to Die or Fail and WinGame to Win, and
 * both act only on a ball that is LIVE. The helpers share one timed step, buff, so a new one takes
 * the place of the last.
 */
namespace Lumenwise.Minigames.Bounce.Rings;

/// <summary>A level of rings: counts rings, lives, stars and points, and says when it is won or lost.</summary>
public sealed class GamePlayManager : Component
{
    private const double FadeTime = 1;
    private const double DeathTime = 1;
    private const double WinPause = 1;
    private const double CountTime = 2;
    private const double SpeedUpTime = 5;
    private const float SpeedUpShare = 2;
    private const float BuffSpeedShare = 1.5f;

    public required CameraFollowB cam;
    public required MainCharacterController mainChar;

    /// <summary>Flies apart where the ball is lost.</summary>
    public required GameObject mainCharDeadEffect;

    /// <summary>The ball's own in each version.</summary>
    public List<Color> ballColours = [];

    public LayerMask ground_layers;
    public LayerMask water_layers;

    /// <summary>What is left of the time of a helper.</summary>
    public required Slider SpeedProcessBar;

    public List<Label> Text_LevelNames = [];
    public Label? Text_FPS_Debug;
    public required Label Text_Life;
    public required Label Text_Score;
    public required Label Text_Score_onWinDialog;
    public required UIStarBar UI_StarBarLevel;

    /// <summary>Covers the level until it is built.</summary>
    public required Drawn Image_LoadingScene;

    /// <summary>
    /// The plain forces. Helpers multiply these and not the ball's current ones, so taking the same
    /// helper twice doesn't add up.
    /// </summary>
    public float MoveRightForceAdd = 5;
    public float MoveRightForce = 3;
    public float waterForce = 15;
    /// <summary>
    /// The life is taken off before KillPlayer looks at it: with 3, the first two deaths lead to
    /// Die and the third to Fail.
    /// </summary>
    public int LifeNum = 3;
    public int StarNum = 3;
    public required UIGameHeader uiGameHeader;
    public required UIMainGameMenu uiMainGameMenu;

    /// <summary>
    /// The countdown that runs now, or the last one that did.
    /// </summary>
    private Step? buff;
    /// <summary>
    /// Climbs from 0 to Score after a win, and OnFrame writes it into the dialog.
    /// </summary>
    private double shownScore;

    /// <summary>
    /// Where Die puts the ball back, measured like Object.Position and not in the world.
    /// </summary>
    public Vector3 currentCheckPoint { get; set; }
    public PlayerSize curentCheckPointSize { get; set; }
    /// <summary>
    /// Must be set before Ini, which hands it to the ball.
    /// </summary>
    public PlayerSize playerStartSize { get; set; } = PlayerSize.SMALL;

    /// <summary>Still to be passed.</summary>
    public int RingNumber { get; set; }

    /// <summary>A spring works.</summary>
    public bool onJumpPower { get; private set; }

    /// <summary>
    /// Changes only in ChangeStatus, by the ScoreAdd of a message.
    /// </summary>
    public int Score { get; private set; }

    /// <summary>Its own in this version.</summary>
    public Color BallColour => ballColours.Count == 0 ? Color.White : ballColours[Math.Min((int)MinigamesManager.MinigameVersion, ballColours.Count - 1)];

    /// <summary>Begins, now that the level is built.</summary>
    public void Ini()
    {
        Run.Log.Write($"ini with ringnum= {RingNumber}");
        Run.Log.Write($"Post Level={GameData.Instance.currentLevel - 1}");
        uiGameHeader.ShowPanelCount(RingNumber);
        ShowStatus();
        (mainChar.MoveRightForceAdd, mainChar.MoveRightForce) = (MoveRightForceAdd, MoveRightForce);
        foreach (var name in Text_LevelNames)
            name.text = $"Level {GameData.Instance.currentLevel}";

        // Stops being solid as the fade begins, not when it ends.
        Image_LoadingScene.Object.Frame!.isSolid = false;
        Image_LoadingScene.TweenOpacity(0, FadeTime).Then(() => Image_LoadingScene.Object.Shown = false);
        // The size is set before LoadSize, and the checkpoint is taken last, so a ball lost before
        // any other checkpoint returns to its start in its first size.
        mainChar.playerSize = playerStartSize;
        mainChar.LoadSize();
        (currentCheckPoint, curentCheckPointSize) = (mainChar.Object.Position, mainChar.playerSize);
    }

    /// <summary>Thorns stand side by side: only a ball that lives can be hurt.</summary>
    public void KillPlayer()
    {
        // FlyApart sets DEAD, so more thorns do nothing until Die makes the ball LIVE again.
        if (mainChar.playerStatus != PlayerStatus.LIVE)
            return;

        // Both numbers are set each time, as Instance may still hold those of an earlier message.
        var change = GameEvent.OnPlayerStatusChange.Instance;
        (change.LifeAdd, change.ScoreAdd) = (-1, 0);
        // Has to come before the choice below: ChangeStatus takes the life off LifeNum, which
        // decides between Die and Fail.
        GameUtils.RaiseMessage(change);
        StopBuffPlayer();
        Start(LifeNum > 0 ? Die() : Fail());
    }

    /// <summary>Once more, with one life.</summary>
    [Callable]
    public void RebornPlayer()
    {
        // Asks for no status, because after Fail it is WIN. Die then sets it to LIVE; stars and
        // points stay as they were.
        LifeNum = 1;
        ShowStatus();
        StopBuffPlayer();
        Start(Die());
        uiMainGameMenu.HideFailPanel();
    }

    public void WinGame()
    {
        if (mainChar.playerStatus != PlayerStatus.LIVE)
            return;

        var (data, level) = (GameData.Instance, GameData.Instance.currentLevel);
        Run.Log.Write($"Post Level={level}");
        data.UpdateLevelUnlock(level + 1);
        data.SetLevelStar(level, StarNum);
        data.SetLevelScore(level, Score);
        Run.Preferences.Save();
        StopBuffPlayer();
        // From here on KillPlayer and WinGame return at once, so a level is won only once and
        // can't be lost afterwards.
        mainChar.setStatus(PlayerStatus.WIN);
        mainChar.Kill();
        mainChar.setAV(0);
        Start(Win());
    }

    /// <summary>After the last one back to where levels are chosen.</summary>
    [Callable]
    public void PlayNextLevel()
    {
        // Levels count from 1, so the last one equals numLevel.
        var hasNext = GameData.Instance.currentLevel < LevelDataAssetManager.Instance.numLevel();
        if (hasNext)
            GameData.Instance.currentLevel++;
        uiMainGameMenu.LeadTo(hasNext ? "Play" : "Main_Menu");
    }

    /// <summary>A helper works for some seconds. What another one has changed stays changed: only one of them is timed.</summary>
    public void BuffPlayer(ItemMapPlaylerBuff.BuffType type, double seconds, Color barColor)
    {
        SpeedProcessBar.barColour = barColor;
        switch (type)
        {
            case ItemMapPlaylerBuff.BuffType.SpeedUp:
                (mainChar.MoveRightForceAdd, mainChar.MoveRightForce) = (MoveRightForceAdd * BuffSpeedShare, MoveRightForce * BuffSpeedShare);
                break;
            case ItemMapPlaylerBuff.BuffType.JumpPower:
                onJumpPower = true;
                break;
            case ItemMapPlaylerBuff.BuffType.GravityPower:
                mainChar.setGravityScale(-1);
                break;
        }

        Time(CountDown(seconds, () => End(type)));
    }

    /// <summary>
    /// Raises only MoveRightForce, to twice the plain one, and ends like the SpeedUp helper.
    /// </summary>
    public void SpeedUpPlayer()
    {
        mainChar.MoveRightForce = MoveRightForce * SpeedUpShare;
        Time(CountDown(SpeedUpTime, () => End(ItemMapPlaylerBuff.BuffType.SpeedUp)));
    }

    /// <summary>
    /// Undoes the effects whichever helper was at work, because stopping the countdown means that
    /// its End never runs.
    /// </summary>
    public void StopBuffPlayer()
    {
        buff?.Stop();
        onJumpPower = false;
        mainChar.setConstanForce(Vector2.Zero);
        mainChar.MoveRightForce = MoveRightForce;
        mainChar.setGravityScale(1);
        SpeedProcessBar.Object.Shown = false;
    }

    public void ChangePlayerSize(PlayerSize size) => mainChar.setSize(size);

    public void updateFPS() => Text_FPS_Debug?.text = $"{(int)(1 / Run.Clock.FrameTime)}";

    protected override void OnCreated()
    {
        SpeedProcessBar.Object.Shown = false;
        Image_LoadingScene.Object.Shown = true;
        UIHome.onLevelSelect = true;
        GameUtils.EventHandlerIni();
        GameUtils.AddHandler<GameEvent.OnPlayerPassRingEvent>(PassRing);
        GameUtils.AddHandler<GameEvent.OnPlayerStatusChange>(ChangeStatus);
    }

    protected override void OnDestroyed()
    {
        GameUtils.RemoveHandler<GameEvent.OnPlayerPassRingEvent>(PassRing);
        GameUtils.RemoveHandler<GameEvent.OnPlayerStatusChange>(ChangeStatus);
    }

    /// <summary>
    /// Fail sets WIN too; shownScore moves only after a real win.
    /// </summary>
    protected override void OnFrame()
    {
        if (mainChar.playerStatus == PlayerStatus.WIN)
            Text_Score_onWinDialog.text = $"{shownScore:0000000}";
    }

    // Whoever loses a life loses a star, too, but never the last one.
    private void ChangeStatus(GameEvent.OnPlayerStatusChange change)
    {
        (LifeNum, Score) = (LifeNum + change.LifeAdd, Score + change.ScoreAdd);
        // Three deaths from 3 stars give 2, 1 and 1.
        if (change.LifeAdd < 0 && StarNum > 1)
            StarNum--;
        ShowStatus();
    }

    private void PassRing(GameEvent.OnPlayerPassRingEvent message)
    {
        // Counts down first, so the header shows what is left.
        uiGameHeader.ShowPanelCount(--RingNumber);
        if (RingNumber <= 0)
            GameUtils.RaiseMessage(GameEvent.OnPlayerPassAllRingEvent.Instance);
    }

    private void ShowStatus() => (Text_Life.text, Text_Score.text) = ($"X{LifeNum}", $"{Score:0000000}");

    private IEnumerator<Wait> Die()
    {
        yield return FlyApart();
        mainChar.setStatus(PlayerStatus.LIVE);
        // Placed while still hidden, and then its speed, spin and constant force are cleared, so
        // that it doesn't go on with the motion it died with.
        mainChar.Object.Position = currentCheckPoint;
        mainChar.Object.Shown = true;
        mainChar.setV(Vector2.Zero);
        mainChar.setAV(0);
        mainChar.setConstanForce(Vector2.Zero);
        mainChar.setSize(curentCheckPointSize);
    }

    private IEnumerator<Wait> Fail()
    {
        yield return FlyApart();
        // WIN and not DEAD: the ball isn't LIVE, so neither thorns nor a goal count while the
        // panel is open.
        mainChar.setStatus(PlayerStatus.WIN);
        uiMainGameMenu.ShowFailPanel();
    }

    /// <summary>
    /// No iterator: the ball is stopped and hidden as soon as this is called, and only the wait it
    /// returns takes time.
    /// </summary>
    private Wait FlyApart()
    {
        mainChar.setStatus(PlayerStatus.DEAD);
        mainChar.Kill();
        mainChar.setAV(0);
        mainChar.Object.Shown = false;
        var pieces = mainCharDeadEffect.Copy(Run.Scenes.Current, mainChar.Object.WorldPosition);
        pieces.Get<Particles>()!.colours = [BallColour];
        pieces.Shown = true; // now that they have their colour
        return Wait.Seconds(DeathTime);
    }

    private IEnumerator<Wait> Win()
    {
        yield return Wait.Seconds(WinPause);
        uiMainGameMenu.ShowWinPanel();
        UI_StarBarLevel.ShowStar(StarNum);
        Run.Log.Write("Run Score");
        this.TweenNumber(0, Score, CountTime, now => shownScore = now).InRealTime().Then(() => Run.Log.Write($"Run Score done {shownScore}"));
    }

    /// <summary>
    /// The old countdown must stop first, or it would go on to undo its helper and hide the bar
    /// while the new one runs.
    /// </summary>
    private void Time(IEnumerator<Wait> step)
    {
        buff?.Stop();
        SpeedProcessBar.Object.Shown = true;
        buff = Start(step);
    }

    private IEnumerator<Wait> CountDown(double seconds, Action end)
    {
        // The bar falls from 1 to 0 in game time: 2 seconds into 5 it is at 0.6. With 0 seconds
        // the loop is skipped, so nothing is divided by 0, and the end comes at once.
        for (var over = Run.Clock.GameTime + seconds; Run.Clock.GameTime < over;)
        {
            SpeedProcessBar.Value = (float)((over - Run.Clock.GameTime) / seconds);
            yield return Wait.Frame;
        }

        end();
        SpeedProcessBar.Object.Shown = false;
    }

    /// <summary>
    /// Undoes only what its own type changed, and the last branch is that of JumpPower.
    /// </summary>
    private void End(ItemMapPlaylerBuff.BuffType type)
    {
        if (type == ItemMapPlaylerBuff.BuffType.SpeedUp)
            mainChar.MoveRightForce = MoveRightForce;
        else if (type == ItemMapPlaylerBuff.BuffType.GravityPower)
            mainChar.setGravityScale(1);
        else
        {
            onJumpPower = false;
            mainChar.setConstanForce(Vector2.Zero);
        }
    }
}
