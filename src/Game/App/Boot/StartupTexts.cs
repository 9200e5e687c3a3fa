/*
 * Holds the names, not the wording, of the texts shown during the start: each field pairs the
 * shared bundle with a key. LoadingScreenController turns them into strings through GameHelper
 * when it shows them.
 */
namespace Spirefold;

/// <summary>What the start says. These texts come with the program, so that they are there before any content.</summary>
public static class StartupTexts
{
    private const string Bundle = "Startup";

    public static readonly TextName Authenticating = new(Bundle, "Authenticating");
    public static readonly TextName LoadingBlob = new(Bundle, "LoadingBlob");
    public static readonly TextName CheckingForNewContent = new(Bundle, "CheckingForNewContent");
    public static readonly TextName CheckingForCriticalUpdates = new(Bundle, "CheckingForCriticalUpdates");
    public static readonly TextName LoadingContent = new(Bundle, "LoadingContent");
    public static readonly TextName FetchingContentProgressTier0 = new(Bundle, "FetchingContentProgressTier0");
    public static readonly TextName FetchingContentProgressTier1 = new(Bundle, "FetchingContentProgressTier1");
    /// <summary>
    /// Stands in when there is no exception whose message could be shown; the second variant is
    /// taken instead when useFailedAgainMessage is set.
    /// </summary>
    public static readonly TextName TechnicalDifficulties = new(Bundle, "TechnicalDifficulties");
    public static readonly TextName TechnicalDifficulties2 = new(Bundle, "TechnicalDifficulties2");
    public static readonly TextName TryLoadingAnyway = new(Bundle, "TryLoadingAnyway");
    public static readonly TextName TryDownloadingAFix = new(Bundle, "TryDownloadingAFix");
    public static readonly TextName TryAgain = new(Bundle, "TryAgain");
    public static readonly TextName Leave = new(Bundle, "Leave");
    /// <summary>
    /// HandleException picks this one and the next three by the type of the exception, and shows
    /// them with the button for trying again.
    /// </summary>
    public static readonly TextName Offline = new(Bundle, "Offline");
    public static readonly TextName OutOfStorage = new(Bundle, "OutOfStorage");
    public static readonly TextName UnauthorizedAccess = new(Bundle, "UnauthorizedAccess");
    public static readonly TextName OpenAlready = new(Bundle, "OpenAlready");
    /// <summary>
    /// Shown with two buttons, for trying again and for loading anyway.
    /// </summary>
    public static readonly TextName CorruptProgress = new(Bundle, "CorruptProgress");
}
