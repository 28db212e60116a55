namespace Brightfold.Lumenwise.Minigames.Deckvale.Battle;

/// <summary>A kind of monster, and the one of it that is there.</summary>
public sealed class MonsterModule
{
    public int id;
    public Character? characterControl;
    public string type = "";

    /// <summary>With which it comes.</summary>
    public int hp;

    public int atk;

    /// <summary>From one attack to the next; 0 if it answers every time.</summary>
    public int turn;

    /// <summary>The name of its template.</summary>
    public string spriterName = "";

    /// <summary>Heard when it attacks: the name of an <see cref="AudioClipType"/>.</summary>
    public string audioNam = "";

    /// <summary>Attacks after each miss, and has a trick for when its counter runs out.</summary>
    public bool powerTurn;

    /// <summary>None if the table lacks it, or something of it.</summary>
    public static MonsterModule? TryRead(string id)
    {
        var table = enemyDict;
        return int.TryParse(id, out var number) && int.TryParse(Of("HP"), out var hp) && int.TryParse(Of("Atk"), out var atk) && int.TryParse(Of("TNum") ?? "0", out var turn)
            && Of("Spriter") is { } spriter && Enum.TryParse<AudioClipType>(Of("Audio"), out _)
            ? new MonsterModule { id = number, hp = hp, atk = atk, turn = turn, powerTurn = Of("PowerTurn") == "yes", type = Of("Type") ?? "", audioNam = Of("Audio")!, spriterName = spriter }
            : null;

        string? Of(string what) => table.GetValueOrDefault($"1{what}{number}");
    }
}
