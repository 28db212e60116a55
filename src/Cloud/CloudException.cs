using System.Net;

namespace Lumenwise.Cloud;

/// <summary>The cloud refused something, or could not be asked.</summary>
public sealed class CloudException(HttpStatusCode status, string word, string message, Exception? cause = null)
    : Exception(message, cause)
{
    /// <summary>The service's own word for it, like "NOT_FOUND" or "EMAIL_EXISTS"; "UNAVAILABLE" if no answer came.</summary>
    public string Word => word;

    /// <summary>What the sign-in screen makes of it.</summary>
    public AuthError Error => AuthErrors.Of(word);

    /// <summary>Also the right key is refused now, until the account has rested or its owner asks for a new one.</summary>
    public bool HasTriedTooOften => word == "TOO_MANY_ATTEMPTS_TRY_LATER";

    internal HttpStatusCode Status => status;

    internal static CloudException Invalid(string message, string word = "INVALID_ARGUMENT") =>
        new(HttpStatusCode.BadRequest, word, message);

    internal static CloudException Denied(string message) => new(HttpStatusCode.Forbidden, "PERMISSION_DENIED", message);

    internal static CloudException Missing(string message) => new(HttpStatusCode.NotFound, "NOT_FOUND", message);

    internal static CloudException Unavailable(string message, Exception? cause = null) =>
        new(HttpStatusCode.ServiceUnavailable, "UNAVAILABLE", message, cause);
}
