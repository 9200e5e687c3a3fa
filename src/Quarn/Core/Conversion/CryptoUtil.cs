using System.Security.Cryptography;

namespace Quarn.Core.Util;

/// <summary>Digests as raw bytes.</summary>
public static class CryptoUtil
{
    /// <summary>For peers that ask for this digest; it protects nothing.</summary>
    public static byte[] ComputeSHA1Hash(byte[] data) => SHA1.HashData(data);

    public static byte[] ComputeHMACSHA256Hash(byte[] key, byte[] data) => HMACSHA256.HashData(key, data);
}
