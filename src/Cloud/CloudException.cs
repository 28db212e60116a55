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

    /// <summary>An account is only made for whoever has opened the link of the mail with its key.</summary>
    public bool IsMailUnread => word == "BLOCKING_FUNCTION_ERROR_RESPONSE";

    /// <summary>The account itself may not do this: asking again doesn't help.</summary>
    public bool IsForbidden => word == "PERMISSION_DENIED";

    internal HttpStatusCode Status => status;

    internal static CloudException Invalid(string message, string word = "INVALID_ARGUMENT") =>
        new(HttpStatusCode.BadRequest, word, message);

    internal static CloudException Denied(string message) => new(HttpStatusCode.Forbidden, "PERMISSION_DENIED", message);

    internal static CloudException Missing(string message) => new(HttpStatusCode.NotFound, "NOT_FOUND", message);

    internal static CloudException Unavailable(string message, Exception? cause = null) =>
        new(HttpStatusCode.ServiceUnavailable, "UNAVAILABLE", message, cause);
}
