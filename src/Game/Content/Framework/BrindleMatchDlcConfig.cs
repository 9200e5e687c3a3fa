using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>One count for the statistics: a counter and the levels below it.</summary>
public delegate void ContentStat(string counter, string kingdom, string phylum, string @class, string family, string genus, int value);

/// <summary>How this game handles its content: it is read in place, where the program's own files lie.</summary>
public sealed class BrindleMatchDlcConfig : DlcFrameworkConfig
{
    private const int RequestTimeoutInMilliseconds = 100_000;
    private const int ReadTimeoutInMilliseconds = 5_000;

    /// <param name="cdnLocation">The content host: a web address or a folder. Empty without one.</param>
    /// <param name="coroutineHost">Runs the routines of the content layer.</param>
    public BrindleMatchDlcConfig(string cdnLocation, Component coroutineHost)
    {
        CoroutineHost = coroutineHost;
        PersistentDataFileSystem = new StandardFileSystem(this, DLCCachePath, allowCreatingFolders: true);
        StreamingAssetsFileSystem = new NonFunctionalFileSystem(this, PackageFolder.Path);
        CdnFileSystem = MakeCdnFileSystem(cdnLocation);
        Logger = new QLoggerAdapter(LoggerFactory.Instance.ForName("DLCFramework"));
        PipelineFactory = new PipelineFactoryWebGL(this);
        ActiveFileTable = new ActiveFileTable(this);
    }

    /// <summary>The same with another manifest.</summary>
    public BrindleMatchDlcConfig(BrindleMatchDlcConfig other, Manifest? manifest)
    {
        (PersistentDataFileSystem, StreamingAssetsFileSystem, CdnFileSystem) = (other.PersistentDataFileSystem, other.StreamingAssetsFileSystem, other.CdnFileSystem);
        (Logger, PipelineFactory, ActiveFileTable) = (other.Logger, other.PipelineFactory, other.ActiveFileTable);
        (CoroutineHost, BuildInfo) = (other.CoroutineHost, other.BuildInfo);
        (TrackStat, GetLocaleCode, IsOnline) = (other.TrackStat, other.GetLocaleCode, other.IsOnline);
        (ShouldBackgroundDownload, BackgroundDownloadCheckInterval) = (other.ShouldBackgroundDownload, other.BackgroundDownloadCheckInterval);
        GetNewManifestCheckInterval = other.GetNewManifestCheckInterval;
        (StartupComplete, StartupBlocked) = (other.StartupComplete, other.StartupBlocked);
        Manifest = manifest;
    }

    public static string DLCCachePath => Path.Combine(DataFolder.Path, "DLC");

    public Component CoroutineHost { get; }

    public BuildInfo? BuildInfo { get; init; }

    public ContentStat? TrackStat { get; init; }

    public Func<string> GetLocaleCode { get; init; } = static () => "";

    public Func<bool> IsOnline { get; init; } = static () => true;

    /// <summary>Whether content may be fetched while the player plays. All of this game's came with it, so that nobody asks.</summary>
    public Func<bool> ShouldBackgroundDownload { get; init; } = static () => false;

    /// <summary>In seconds, between two looks at <see cref="ShouldBackgroundDownload"/>.</summary>
    public float BackgroundDownloadCheckInterval { get; init; } = 10;

    /// <summary>In seconds, between two questions for a newer manifest.</summary>
    public Func<long> GetNewManifestCheckInterval { get; init; } = static () => 0;

    /// <summary>Turns true when the player can play.</summary>
    public IObservable<bool> StartupComplete { get; init; } = new Observable<bool>(false);

    /// <summary>Turns true when the start ended before that, for a good reason.</summary>
    public IObservable<bool> StartupBlocked { get; init; } = new Observable<bool>(false);

    /// <summary>What the content systems may know of the player now.</summary>
    public DlcGameState GetCurrentDlcGameState() => new() { LocaleCode = GetLocaleCode() };

    private FileSystem? MakeCdnFileSystem(string location) =>
        location.Length == 0 ? null
        : location.StartsWith("http", StringComparison.OrdinalIgnoreCase) ? new HttpFileSystem(this, location, RequestTimeoutInMilliseconds, ReadTimeoutInMilliseconds)
        : new StandardFileSystem(this, location, allowCreatingFolders: false);
}
