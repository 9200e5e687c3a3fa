using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Quarn.Qdk.Services.Identity;

namespace Spirefold;

/// <summary>
/// The codes by which people prove their addresses: six digits, each for one address and one purpose. A code ends when it is used, after
/// <see cref="Lifetime"/>, after <see cref="MaxTries"/> wrong ones, and when a new one is sent.
/// </summary>
internal sealed class LocalAuthCodes(Func<DateTimeOffset> clock)
{
    public const int MaxTries = 5;

    /// <summary>For one address within <see cref="Lifetime"/>.</summary>
    public const int MaxRequests = 5;

    public static readonly TimeSpan Lifetime = TimeSpan.FromMinutes(10);

    private readonly List<Code> codes = [];
    private readonly List<(string Address, DateTimeOffset Time)> requests = [];

    public enum Verdict
    {
        Right,
        Wrong,

        /// <summary>There is none that could be right.</summary>
        Missing,
    }

    /// <summary>Null when too many were asked for.</summary>
    public string? Create(string address, AuthContext context)
    {
        var now = clock();
        requests.RemoveAll(r => r.Time + Lifetime <= now);
        if (requests.Count(r => r.Address == address) >= MaxRequests)
        {
            return null;
        }

        requests.Add((address, now));
        codes.RemoveAll(c => c.Expires <= now || (c.Address == address && c.Context == context));
        var text = RandomNumberGenerator.GetInt32(1_000_000).ToString("D6", CultureInfo.InvariantCulture);
        codes.Add(new Code(address, context, text, now + Lifetime));
        return text;
    }

    /// <summary>A wrong one counts against all that it could have been.</summary>
    /// <param name="contexts">What the code may be for; none stands for any purpose.</param>
    public Verdict Check(string address, string? text, params AuthContext[] contexts)
    {
        var now = clock();
        var candidates = codes.FindAll(c => c.Address == address && c.Expires > now && (contexts.Length == 0 || contexts.Contains(c.Context)));
        if (candidates.Count == 0)
        {
            return Verdict.Missing;
        }

        var given = Encoding.UTF8.GetBytes(text ?? "");
        if (candidates.Exists(c => CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(c.Text), given)))
        {
            return Verdict.Right;
        }

        candidates.ForEach(static c => c.Tries++);
        codes.RemoveAll(static c => c.Tries >= MaxTries);
        return Verdict.Wrong;
    }

    /// <summary>Ends all codes for an address.</summary>
    public void UseUp(string address) => codes.RemoveAll(c => c.Address == address);

    private sealed record Code(string Address, AuthContext Context, string Text, DateTimeOffset Expires)
    {
        public int Tries { get; set; }
    }
}
