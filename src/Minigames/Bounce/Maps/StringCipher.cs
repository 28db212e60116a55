using System.Security.Cryptography;
using System.Text;

namespace Lumenwise.Minigames.Bounce.Maps;

/// <summary>Enciphers texts with a pass phrase: salt, first block and cipher, as base64.</summary>
public static class StringCipher
{
    private const int Rounds = 1000;
    private const int Size = 32;

    public static string Encrypt(string plainText, string passPhrase)
    {
        var (salt, start) = (RandomNumberGenerator.GetBytes(Size), RandomNumberGenerator.GetBytes(Size));
        var cipher = new BlockCipher(KeyOf(passPhrase, salt), Size).Encrypt(Encoding.UTF8.GetBytes(plainText), start);
        return Convert.ToBase64String([.. salt, .. start, .. cipher]);
    }

    /// <exception cref="CryptographicException">It is no such text, or that is not its pass phrase.</exception>
    public static string Decrypt(string cipherText, string passPhrase)
    {
        var all = Convert.FromBase64String(cipherText.Trim());
        if (all.Length < 3 * Size)
            throw new CryptographicException("The text is too short.");

        return Encoding.UTF8.GetString(new BlockCipher(KeyOf(passPhrase, all[..Size]), Size).Decrypt(all[(2 * Size)..], all[Size..(2 * Size)]));
    }

    private static byte[] KeyOf(string passPhrase, byte[] salt) => Rfc2898DeriveBytes.Pbkdf2(passPhrase, salt, Rounds, HashAlgorithmName.SHA1, Size);
}
