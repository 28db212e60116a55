using System.Collections.Frozen;

namespace Lumenwise.Cloud;

/// <summary>What went wrong with an account, by the numbers that the sign-in screen knows.</summary>
public enum AuthError
{
    Failure = 1,
    CredentialAlreadyInUse = 10,
    InvalidEmail = 11,
    WrongPassword = 12,
    UserNotFound = 14,
    UserMismatch = 22,
    MissingEmail = 37,
    MissingPassword = 38,
}

internal static class AuthErrors
{
    // Where a project hides which addresses have an account, the service says INVALID_LOGIN_CREDENTIALS for both a
    // wrong key and an unknown address. A wrong key is what a player can mend.
    private static readonly FrozenDictionary<string, AuthError> byWord = new Dictionary<string, AuthError>
    {
        ["EMAIL_EXISTS"] = AuthError.CredentialAlreadyInUse,
        ["FEDERATED_USER_ID_ALREADY_LINKED"] = AuthError.CredentialAlreadyInUse,
        ["INVALID_EMAIL"] = AuthError.InvalidEmail,
        ["INVALID_IDENTIFIER"] = AuthError.InvalidEmail,
        ["INVALID_PASSWORD"] = AuthError.WrongPassword,
        ["INVALID_LOGIN_CREDENTIALS"] = AuthError.WrongPassword,
        ["EMAIL_NOT_FOUND"] = AuthError.UserNotFound,
        ["USER_NOT_FOUND"] = AuthError.UserNotFound,
        ["USER_MISMATCH"] = AuthError.UserMismatch,
        ["MISSING_EMAIL"] = AuthError.MissingEmail,
        ["MISSING_IDENTIFIER"] = AuthError.MissingEmail,
        ["MISSING_PASSWORD"] = AuthError.MissingPassword,
    }.ToFrozenDictionary();

    public static AuthError Of(string word) => byWord.GetValueOrDefault(word, AuthError.Failure);
}
