using System.Security.Cryptography;
using System.Text;

namespace TransactionSystem;

public static class MD5Util
{
    /// <summary>The name under which the game server knows a text of experiment variants. It protects nothing.</summary>
    public static string HashString(string source) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(source)));
}
