using System.Security.Cryptography;
using System.Text;

namespace Lumenwise.Minigames.Bounce.Shell.Tools;

public static class MathUtils
{
    private const string Letters = "abcdefghijkmnopqrstuvwxyzABCDEFGHJKLMNOPQRSTUVWXYZ0123456789";
    private const string Marks = "!@#$%^&*()_+-=[]{};:,.<>?";

    /// <param name="strongPassword">With punctuation marks in it, the first letter always among them.</param>
    public static string PasswordGenerator(int passwordLength, bool strongPassword)
    {
        var password = new char[passwordLength];
        for (var i = 0; i < passwordLength; i++)
        {
            var each = strongPassword ? RandomNumberGenerator.GetInt32(3, Math.Max(4, passwordLength)) : 0;
            var set = strongPassword && i % each == 0 ? Marks : Letters;
            password[i] = set[RandomNumberGenerator.GetInt32(set.Length)];
        }

        return new string(password);
    }

    /// <summary>In hexadecimal, of the text as two bytes a letter.</summary>
    public static string getHashSha256(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.Unicode.GetBytes(text)));

    /// <summary>Never less than 0.</summary>
    public static float Max(params ReadOnlySpan<float> values)
    {
        var largest = 0f;
        foreach (var value in values)
            largest = Math.Max(largest, value);
        return largest;
    }

    /// <summary>Turned so far about z, in degrees, somebody looks from one point to the other.</summary>
    public static Vector3 Angle(Vector2 from, Vector2 to, float offset) => new(0, 0, MathHelper.ToDegrees(MathF.Atan2(to.Y - from.Y, to.X - from.X)) + offset);

    /// <summary>Moves one of them to another place. Those in between make room.</summary>
    public static void ShiftElement<T>(this T[] array, int oldIndex, int newIndex)
    {
        var moved = array[oldIndex];
        if (oldIndex < newIndex)
            Array.Copy(array, oldIndex + 1, array, oldIndex, newIndex - oldIndex);
        else
            Array.Copy(array, newIndex, array, newIndex + 1, oldIndex - newIndex);
        array[newIndex] = moved;
    }
}
