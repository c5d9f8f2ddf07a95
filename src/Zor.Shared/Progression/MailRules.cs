/*
 * Sets the mailbox limits and offers Clip, which turns null into an empty text and cuts the rest
 * to a given length; gift code normalization relies on it too.
 */
namespace Zor.Shared;

public static class MailRules
{
    public const int InboxLimit = 100;
    public const int DefaultLifetimeDays = 30, ExpiryWarningDays = 3, PurgeGraceDays = 7;
    public const int MaxTitleChars = 30, MaxBodyChars = 300, MaxSenderChars = 24;
    public const int MaxAttachmentItems = 10, MaxItemCount = 9999;
    public const double MinSecondsBetweenActions = 0.25;

    /// <summary>The first characters of a text; empty for none.</summary>
    public static string Clip(string? text, int maxChars) =>
        string.IsNullOrEmpty(text) ? "" : text.Length > maxChars ? text[..maxChars] : text;
}
