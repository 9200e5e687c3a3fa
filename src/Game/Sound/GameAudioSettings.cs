using Spirefold.Engine;

namespace Spirefold;

/// <summary>The sounds that buttons, dialogs and loading screens make when nothing else is said.</summary>
public sealed class GameAudioSettings : DataAsset
{
    private static readonly AssetName<GameAudioSettings> AssetName = new("GameAudioSettings");

    private static readonly RecordName<ProtoSound> SlideIn = new("dialogSlideIn");
    private static readonly RecordName<ProtoSound> SlideOut = new("dialogSlideOut");
    private static readonly RecordName<ProtoSound> Alert = new("dialogAlert");
    private static readonly RecordName<ProtoSound> Click = new("buttonClick");
    private static readonly RecordName<ProtoSound> BackClick = new("buttonBackClick");
    private static readonly RecordName<ProtoSound> Waiting = new("waitingMusic");

    [Authored] public string DialogSlideIn { get; set; } = SlideIn;

    [Authored] public string DialogSlideOut { get; set; } = SlideOut;

    [Authored] public string DialogAlert { get; set; } = Alert;

    [Authored] public string ButtonClick { get; set; } = Click;

    [Authored] public string ButtonBackClick { get; set; } = BackClick;

    [Authored] public string WaitingMusic { get; set; } = Waiting;

    /// <summary>Those of the content, or else the usual ones.</summary>
    public static GameAudioSettings GetSettings() => KvAssetManager.Load<GameAudioSettings>(AssetName) ?? new GameAudioSettings();
}
