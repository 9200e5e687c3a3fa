/*
 * Hashes and counts the bytes written to it, and renews its verdict after each write that isn't
 * empty. HasValidHash can be true only while the count equals the expected size, and Reset must
 * come before the next file.
 */
using System.Security.Cryptography;

namespace Spirefold;

/// <summary>Tells whether what was written has the expected size and digest. One byte more, and it has not.</summary>
public sealed class Sha1VerifierStream : WriteOnlyStream
{
    private readonly string expectedHash;
    private readonly IncrementalHash sha1 = IncrementalHash.CreateHash(HashAlgorithmName.SHA1);
    private long position;

    public Sha1VerifierStream(string? expectedHash, long expectedSize)
    {
        ArgumentNullException.ThrowIfNull(expectedHash);
        (this.expectedHash, ExpectedSize) = (expectedHash, expectedSize);
    }

    public long ExpectedSize { get; }

    public bool HasValidHash { get; private set; }

    /// <summary>Bytes since the start or the last reset.</summary>
    public override long Position
    {
        get => position;
        set => throw new NotSupportedException();
    }

    public void Reset()
    {
        // Called for the reset alone; the digest it returns isn't needed.
        sha1.GetHashAndReset();
        (HasValidHash, position) = (false, 0);
    }

    public override void Write(ReadOnlySpan<byte> buffer)
    {
        if (buffer.IsEmpty)
        {
            return;
        }

        position += buffer.Length;
        // Past the expected size the digest no longer matters, but counting goes on. With 10
        // expected, two writes of 6 give 12, and the verdict stays false until a reset.
        if (position <= ExpectedSize)
        {
            sha1.AppendData(buffer);
        }

        // The size is compared first, so a digest is computed only when the count fits. Taking it
        // doesn't end the running hash.
        HasValidHash = position == ExpectedSize && HashUtil.HashesAreEquivalent(expectedHash, sha1.GetCurrentHash());
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            sha1.Dispose();
        }

        base.Dispose(disposing);
    }
}
