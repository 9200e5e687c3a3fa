namespace Quarn.Core.Util.Storage;

/// <summary>Turns a job into one line of text with at least one comma, and back.</summary>
public interface IJobSerializer<T>
{
    string? Serialize(T job);

    /// <summary>Null for a line that holds no job any more.</summary>
    /// <param name="data">The line up to its last comma.</param>
    /// <param name="additional">What follows that comma.</param>
    T? Deserialize(string data, string additional);
}
