namespace Quarn.Core.Util;

/// <summary>What a command answered, or the exception that kept it from running.</summary>
public class CommandLineResults
{
    public CommandLineResults(int exitCode, string? stdout, string? stderr, string? combinedOutput)
    {
        (ExitCode, StdOut, StdErr, CombinedOutput) = (exitCode, stdout, stderr, combinedOutput);
    }

    public CommandLineResults(Exception exception)
    {
        Exception = exception;
    }

    public int ExitCode { get; }

    public string? StdOut { get; }

    public string? StdErr { get; }

    /// <summary>Both outputs, each ending in one line break unless it is empty.</summary>
    public string? CombinedOutput { get; }

    public Exception? Exception { get; }
}
