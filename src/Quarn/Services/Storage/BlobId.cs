using System.Globalization;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Storage;

/// <summary>Where a blob is kept: under its owner, by name.</summary>
public sealed record BlobId(Pid UserId, string BlobName)
{
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"[BlobId: UserId={UserId}, BlobName={BlobName}]");
}
