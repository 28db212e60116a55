using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Accounts;

/// <summary>A line that an e-mail address is typed into. Some keyboards put a blank behind each word: it is no part of it.</summary>
public static class AddressLine
{
    public static string Address(this InputLine line) => line.Text.Trim();

    public static bool HasAddress(this InputLine line) => Util.IsValidEmail(line.Address());
}
