/*
 * Holds the state that the ball games share, in two places. Coins, best distance and the music
 * switch are fields of the one Instance and end with the run; the rest goes through Keep into
 * Preferences under text keys. Balls are stored as one string of names that Has and Add take apart
 * and extend, and moments as file time in digits, which Moment reads back.
 */
using System.Globalization;

namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>What the ball games remember: coins and the best distance until the program ends, balls and hints on this device.</summary>
public sealed partial class DataManager
{
    private const string FirstBall = "ball8";
    /// <summary>
    /// A ball's name must not contain this sign, or it would be read back as two names.
    /// </summary>
    private const char Between = '-';

    private static readonly PerRun<DataManager> instance = new(static () => new DataManager());

    public int coin;

    /// <summary>In metres.</summary>
    public int highScore;

    /// <summary>1 for on.</summary>
    public int musicKey;

    public int offMusic;

    public static DataManager Instance => instance.Value;

    public static int InviteCount { get => Preferences.GetInt("INVITE_COUNT"); set => Keep("INVITE_COUNT", value); }
    public static int SharedCount { get => Preferences.GetInt("SHARE_COUNT"); set => Keep("SHARE_COUNT", value); }

    /// <summary>
    /// Without a record this is the present moment, as if the invitation had just been sent.
    /// </summary>
    public static DateTime LastInvite { get => Moment("LAST_INVITE", TimeSpan.Zero); set => Keep("LAST_INVITE", value); }
    public static DateTime LastShare { get => Moment("LAST_SHARE", TimeSpan.Zero); set => Keep("LAST_SHARE", value); }
    /// <summary>
    /// Without a record this lies a full day back, so a first player is not treated as if he had
    /// just had the bonus.
    /// </summary>
    public static DateTime lastBonus { get => Moment("LAST_DAILY_BONUS", TimeSpan.FromDays(1)); set => Keep("LAST_DAILY_BONUS", value); }

    private static Preferences Preferences => Run.Current.Preferences;

    public static int GetCoin() => Instance.coin;

    public static void SetCoin(int value) => Instance.coin = value;

    /// <summary>Whoever takes coins has looked before whether there are enough.</summary>
    public static void MinusCoin(int coin) => Instance.coin -= coin;

    /// <summary>Tells how many there are now.</summary>
    public static int PlusCoin() => ++Instance.coin;

    /// <summary>Tells the count before, and one more.</summary>
    public static int PlusCoin(int number)
    {
        // With 20 coins, adding 5 leaves 25 but returns 21, so the result is the new count only
        // when one coin is added.
        var before = Instance.coin;
        Instance.coin += number;
        return before + 1;
    }

    public static void AddGolds(int gold, Action callback)
    {
        // Added before the callback, which can then read the new count. The callback must not be
        // null.
        Instance.coin += gold;
        callback();
    }

    public static int GetHightScore() => Instance.highScore;

    public static void SetHightScore(int value) => Instance.highScore = value;

    /// <summary>The ball that is played with.</summary>
    public static string GetCurrentBall() => Preferences.GetText("CURRENT_BALL", FirstBall);

    public static void SetCurrentBall(string value) => Keep("CURRENT_BALL", value);

    /// <summary>All that the player has: "ball8-ball3".</summary>
    public static string GetMyBall() => Preferences.GetText("MY_BALL", FirstBall);

    public static bool ContainBall(string value) => Has(GetMyBall(), value);

    /// <summary>
    /// With nothing stored GetMyBall gives "ball8", so adding "ball3" writes "ball8-ball3" and the
    /// first ball is kept.
    /// </summary>
    public static void AddMyBall(string receiveBall) => Add("MY_BALL", GetMyBall(), receiveBall);

    /// <summary>Those that the player has not looked at yet.</summary>
    public static string GetNewBall() => Preferences.GetText("NEW_BALL");

    public static void SetNewBall(string value) => Keep("NEW_BALL", value);

    public static bool NewBallContain(string value) => Has(GetNewBall(), value);

    public static void AddNewBall(string value) => Add("NEW_BALL", GetNewBall(), value);

    /// <summary>
    /// Empty and double names go too: taking "ball5" from "ball3-ball5-ball3" leaves "ball3".
    /// Taking the last name leaves an empty text, which Add knows how to begin again.
    /// </summary>
    public static void RemoveNewBall(string value) =>
        SetNewBall(string.Join(Between, GetNewBall().Split(Between).Where(name => name != "" && name != value).Distinct()));

    /// <summary>Whether this hint was given.</summary>
    public static bool isKey(string key) => Preferences.GetInt(key) == 1;

    public static void setKey(string key, bool value) => Keep(key, value ? 1 : 0);

    public static void SetMusic(bool isOn) => Instance.musicKey = isOn ? 1 : 0;

    /// <summary>
    /// Any number other than 1 counts as off.
    /// </summary>
    public static bool GetMusic() => Instance.musicKey == 1;

    public static bool Music() => GetMusic();

    /// <summary>
    /// The id is itself the key, as it is for isKey and setKey, so it must differ from the hint
    /// names and from keys such as "MY_BALL".
    /// </summary>
    public static void AchievementCount(string id, int num) => Keep(id, num);

    public static void AchievementCountPlus(string id, int num) => Keep(id, AchievementCount(id) + num);

    public static int AchievementCount(string id) => Preferences.GetInt(id);

    public static void AchievementProgess(string id, int num) => Keep($"{id}_PROGRESS", num);

    public static int AchievementProgess(string id) => Preferences.GetInt($"{id}_PROGRESS");

    /// <summary>
    /// Compares whole names: "ball1" is not found in "ball10-ball3", as it would be by a plain text
    /// search.
    /// </summary>
    private static bool Has(string names, string name) => names.Split(Between).Contains(name);

    private static void Add(string key, string names, string name)
    {
        // A name already there is not written twice, and the first name gets no sign before it,
        // which would make an empty entry.
        if (!Has(names, name))
            Keep(key, names == "" ? name : $"{names}{Between}{name}");
    }

    /// <summary>
    /// Takes digits only, with no sign or space, and nothing beyond what a DateTime can hold, since
    /// FromFileTimeUtc would throw there. Text that fails counts as no record, and the answer is
    /// then the present less the given span.
    /// </summary>
    private static DateTime Moment(string key, TimeSpan ago) =>
        long.TryParse(Preferences.GetText(key), NumberStyles.None, CultureInfo.InvariantCulture, out var ticks) && ticks < DateTime.MaxValue.ToFileTimeUtc()
            ? DateTime.FromFileTimeUtc(ticks)
            : Run.Current.Clock.UtcNow - ago;

    /// <summary>
    /// File time is a 64-bit number, too large for the int overload, so it is kept as text. It
    /// starts in the year 1601, and an earlier moment throws. What is read back is in UTC.
    /// </summary>
    private static void Keep(string key, DateTime moment) => Keep(key, moment.ToFileTimeUtc().ToString(CultureInfo.InvariantCulture));

    // Written within a second, with whatever else has changed in this frame: nothing is paid for without being there.
    private static void Keep(string key, string value) => Preferences.Set(key, value);
    private static void Keep(string key, int value) => Preferences.Set(key, value);
}
