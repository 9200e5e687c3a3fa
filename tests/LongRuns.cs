/// <summary>How long tests run that can run for ever: some seconds each, or in full with ./test --long.</summary>
internal static class LongRuns
{
    public static bool AreFull { get; } = Environment.GetEnvironmentVariable("SPIREFOLD_LONG_RUNS") == "1";

    public static T Choose<T>(T seconds, T full) => AreFull ? full : seconds;
}
