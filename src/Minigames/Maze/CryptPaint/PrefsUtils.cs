/*
 * Reads and writes the running game's preferences under the key that Own.Key makes from the
 * caller's, so callers pass the plain key and reading, writing, checking and deleting all meet at
 * the same entry. Nothing is cached here: each call looks up Stored anew.
 */
namespace Mirewold.CryptPaint;

/// <summary>What is remembered for each profile by itself.</summary>
public static class PrefsUtils
{
    private static Preferences Stored => Run.Current.Preferences;

    public static int GetInt(string key, int otherwise) => Stored.GetInt(Own.Key(key), otherwise);
    public static void SetInt(string key, int value) => Stored.Set(Own.Key(key), value);
    /// <summary>
    /// A bool is an int in the store, 1 or 0, and shares its key with GetInt.
    /// </summary>
    public static bool GetBool(string key, bool otherwise) => GetInt(key, otherwise ? 1 : 0) == 1;
    public static void SetBool(string key, bool value) => SetInt(key, value ? 1 : 0);
    public static double GetFloat(string key, double otherwise) => Stored.GetDecimal(Own.Key(key), otherwise);
    public static void SetFloat(string key, double value) => Stored.Set(Own.Key(key), value);
    public static string GetString(string key, string otherwise) => Stored.GetText(Own.Key(key), otherwise);
    public static void SetString(string key, string value) => Stored.Set(Own.Key(key), value);
    public static bool HasKey(string key) => Stored.Has(Own.Key(key));
    public static void DeleteKey(string key) => Stored.Delete(Own.Key(key));

    /// <summary>Hands all of it to the disk now.</summary>
    public static void Save() => Stored.Save();
}
