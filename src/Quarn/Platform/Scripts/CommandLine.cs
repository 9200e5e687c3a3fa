using System.Diagnostics;
using Quarn.Core.ErrorHandling;

namespace Quarn.Core.Util;

/// <summary>Runs external commands and waits for them.</summary>
public static class CommandLine
{
    private const int kMaxCommandLine = 1536;
    private const string TooLongMessage = "Command line argument string is too long!";

    public static CommandLineResults Run(string command, string arguments) => RunSpecific(command, arguments, showCmdWindow: false);

    /// <summary>Throws the command's whole output when it ends with another exit code than 0.</summary>
    public static CommandLineResults RunAndThrowOnError(string command, string arguments, string? input = null)
    {
        var results = RunSpecific(command, arguments, showCmdWindow: false, input);
        return (results.ExitCode, results.Exception) switch
        {
            (not 0, _) => throw new InvalidOperationException(results.CombinedOutput),
            (_, { } exception) => throw exception,
            _ => results,
        };
    }

    /// <param name="command">The program; no shell takes part.</param>
    /// <param name="arguments">At most 1536 characters.</param>
    /// <param name="showCmdWindow">Whether a console window may open.</param>
    /// <param name="input">Standard input, the place for what other processes must not see.</param>
    public static CommandLineResults RunSpecific(string command, string arguments, bool showCmdWindow, string? input = null)
    {
        if (!Preconditions.True(arguments.Length <= kMaxCommandLine, TooLongMessage))
        {
            return new CommandLineResults(new ArgumentException(TooLongMessage));
        }

        try
        {
            return Execute(new ProcessStartInfo(command, arguments) { CreateNoWindow = !showCmdWindow }, input);
        }
        catch (Exception e)
        {
            return new CommandLineResults(e);
        }
    }

    private static CommandLineResults Execute(ProcessStartInfo start, string? input)
    {
        start.RedirectStandardOutput = true;
        start.RedirectStandardError = true;
        start.RedirectStandardInput = input is not null;
        using var process = Process.Start(start)!;

        // Both at once: a command that fills one pipe while we wait for the end of the other would never end.
        var output = process.StandardOutput.ReadToEndAsync();
        var errors = process.StandardError.ReadToEndAsync();
        if (input is not null)
        {
            Send(input, process.StandardInput);
        }

        process.WaitForExit();
        var (stdout, stderr) = (output.GetAwaiter().GetResult(), errors.GetAwaiter().GetResult());
        return new CommandLineResults(process.ExitCode, stdout, stderr, EndLine(stdout) + EndLine(stderr));
    }

    private static void Send(string input, StreamWriter process)
    {
        try
        {
            using (process)
            {
                process.Write(input);
            }
        }
        catch (IOException)
        {
            // It ended without reading. Its exit code and output say why.
        }
    }

    private static string EndLine(string output) => output.Length == 0 ? "" : output.Trim('\n', '\r') + Environment.NewLine;
}
