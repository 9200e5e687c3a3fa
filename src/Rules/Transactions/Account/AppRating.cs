/*
 * Saves, per platform, the app version and the time of the player's last rating in the blob. An
 * unknown platform is refused before anything is changed, while the version is stored without a
 * check.
 */
using Quarn.Core.ProtoBuf;
using PlatformName = Quarn.Core.Platform.Platform;

namespace TransactionSystem;

/// <summary>Notes which version the player was last asked to rate.</summary>
[ProtoContract]
public sealed partial class AppRating : TimeBasedTransaction
{
    public AppRating()
    {
    }

    public AppRating(string? platform, string? version, DateTimeOffset timestamp)
        : base(timestamp) => (Platform, Version) = (platform, version);

    [ProtoMember(1)] public string? Platform { get; set; }
    [ProtoMember(2)] public string? Version { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Trivial, Timestamp);

    public override string ToString() => new TransactionStringBuilder(this).Append(Platform).Append(Version).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        // The name has to match an enum member exactly, including case, and a number in text form
        // is refused. The enum is reached through the alias PlatformName because the property
        // Platform has the same name as the type.
        if (Platform is null || !Enum.GetNames<PlatformName>().Contains(Platform))
        {
            return TaskifyResult(TransactionResultType.InvalidPlatformIdentifier);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        blob.SetAppRatingHistory(Platform, new AppRatingData { ReleaseVersion = Version, LastRating = Timestamp });
        return TaskifyResult(TransactionResultType.Success);
    }
}
