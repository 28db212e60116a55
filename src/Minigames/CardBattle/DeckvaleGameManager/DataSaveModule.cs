using System.Text.Json;

namespace Brightfold.Lumenwise.Minigames.Deckvale.DeckvaleGameManager;

/// <summary>How far a child is, and what he has bought.</summary>
public sealed record DataSaveModule
{
    public const int LastLevel = 15;

    /// <summary>The highest level that is open.</summary>
    public int levelMax = 1;

    public int coin;
    public int hpAdd;
    public int atkAdd;
    public bool isSoundOn = true;
    public bool isMusicOn = true;

    /// <summary>What is missing is 0 or false. None if it can't be read.</summary>
    public static DataSaveModule? Read(string text)
    {
        try
        {
            using var file = JsonDocument.Parse(text);
            var root = file.RootElement;
            return new DataSaveModule
            {
                // The first level is always open, or nothing could ever be won.
                levelMax = Math.Clamp(Number("levelMax"), 1, LastLevel), coin = Number("coin"), hpAdd = Number("hpAdd"), atkAdd = Number("atkAdd"),
                isSoundOn = IsOn("isSoundOn"), isMusicOn = IsOn("isMusicOn"),
            };

            int Number(string name) => root.TryGetProperty(name, out var value) ? value.GetInt32() : 0;
            bool IsOn(string name) => root.TryGetProperty(name, out var value) && value.GetBoolean();
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or FormatException)
        {
            return null;
        }
    }

    public override string ToString() =>
        $$"""{"levelMax":{{levelMax}},"coin":{{coin}},"hpAdd":{{hpAdd}},"atkAdd":{{atkAdd}},"isSoundOn":{{Word(isSoundOn)}},"isMusicOn":{{Word(isMusicOn)}}}""";

    private static string Word(bool isOn) => isOn ? "true" : "false";
}
