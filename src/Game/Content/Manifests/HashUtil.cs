using System.Security.Cryptography;

namespace Spirefold;

/// <summary>SHA-1 digests as content names them: 40 upper-case digits.</summary>
public static class HashUtil
{
    public static string ComputeSHA1HashString(byte[] buffer) => BytesToString(SHA1.HashData(buffer));

    /// <summary>From the stream's position to its end.</summary>
    public static string ComputeSHA1HashString(Stream stream) => BytesToString(SHA1.HashData(stream));

    public static string BytesToString(byte[] hashBytes) => Convert.ToHexString(hashBytes);

    /// <summary>Accepts digits of either case.</summary>
    public static bool HashesAreEquivalent(string? stringHash, byte[]? byteArrayHash)
    {
        if (stringHash is null || byteArrayHash is null)
        {
            return stringHash is null && byteArrayHash is null;
        }

        return string.Equals(stringHash, BytesToString(byteArrayHash), StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>-1 for what is no hexadecimal digit.</summary>
    public static int HexCharToInt(char digit) => char.IsAsciiHexDigit(digit) ? Convert.ToInt32(digit.ToString(), 16) : -1;
}
