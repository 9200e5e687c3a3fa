namespace Quarn.Core.QLogger;

/// <summary>Keeps a fraction of the entries, chosen for each entry or, by user, once for each user. Not for several threads at once.</summary>
public class LogSampler(double sampleRate, bool sampleByUser)
{
    private Random? rand;
    private bool isUserSampled;
    private object? userId;

    /// <summary>Whether the entry is kept. By user, no id keeps the last user's decision.</summary>
    public bool IsSampled(object? userId)
    {
        if (!sampleByUser)
        {
            rand ??= new Random();
            return rand.NextDouble() <= sampleRate;
        }

        if (userId is not null && !userId.Equals(this.userId))
        {
            this.userId = userId;
            isUserSampled = new Random(userId.GetHashCode()).NextDouble() <= sampleRate;
        }

        return isUserSampled;
    }
}
