namespace Quarn.Core.Util.Profiling;

/// <summary>How the reports of a profiler name what it records.</summary>
internal sealed record ProfilerWording(string Title, string Kind, string Key, string Label, string LabelOfMany, string Input, string Output)
{
    public static readonly ProfilerWording Storage = new("Storage", "transfer", "file", "File", "files", "input", "output");

    public static readonly ProfilerWording Network = new("Network", "traffic", "url", "URL", "URLs", "incoming", "outgoing");
}
