using System.Reflection;
using Quarn.Core.Net.Profiling;
using Quarn.Core.Util;
using Quarn.Core.Util.Storage.Profiling;

namespace Quarn.Tests.Platform;

public sealed class ProfilingTests : IDisposable
{
    private static readonly MethodBase Caller = typeof(ProfilingTests).GetMethod(nameof(Dispose))!;

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void CountsByFileAndByPlaceInCode()
    {
        var manager = StorageScopeManager.StorageScopeManagerInstance!;
        manager.Reset();
        using (new StorageScope("outer", "A"))
        {
            using (new StorageScope("inner", "B"))
            {
                manager.RegisterInputTransfer("/a/b.txt", 3, Caller);
            }

            manager.RegisterInputTransfer("/a/./b.txt", 4, Caller);
        }

        manager.RegisterOutputTransfer("/c", 1, Caller);
        new StorageScope("silent", "C").Dispose();

        Assert.Equal(
            """

            Storage Profiling Results:
            Total: output=1 bytes (1 transfers), input=7 bytes (2 transfers), output_average=1 bytes, input_average=3.5 bytes
            ------------
            Storage transfer per places in code:
            Place: "outer" output=0 bytes (0 transfers), input=4 bytes (1 transfers), output_average=0 bytes, input_average=4 bytes, calls=1
            Place: "inner" output=0 bytes (0 transfers), input=3 bytes (1 transfers), output_average=0 bytes, input_average=3 bytes, calls=1

            ------------
            Storage transfer per files:
            File: "/a/b.txt" output=0 bytes (0 transfers), input=7 bytes (2 transfers), output_average=0 bytes, input_average=3.5 bytes
            File: "/c" output=1 bytes (1 transfers), input=0 bytes (0 transfers), output_average=1 bytes, input_average=0 bytes


            """,
            manager.GetProfilingResult().ToString());
        Assert.Equal(3u, manager.GetStorageScopeInfo("inner")!.TransferInfo.InputBytes);
        Assert.Null(manager.GetStorageScopeInfo("silent"));
    }

    [Fact]
    public void SummariesReachTheCollectorWithoutShowingTheToken()
    {
        var manager = NetworkScopeManager.NetworkScopeManagerInstance!;
        manager.Reset();
        manager.RegisterInputTransfer("http://host/a?secret", 5, Caller);
        manager.RegisterInputTransfer("http://host/a", 6, Caller);
        var result = manager.GetProfilingResult();

        Assert.True(result.SendSummary("t\"oken", FakeCurl("HTTP/1.1 200 OK"), concisePayload: false));
        Assert.StartsWith("Blob: {\"index\":", result.SplunkUploadMessages);
        Assert.DoesNotContain("oken", Sent("arguments"));
        Assert.Equal("header = \"Authorization: Splunk t\\\"oken\"\n", Sent("input"));
        Assert.Contains(
            """
            "urls":[{"url":"http://host/a","incomingBytes":11,"outgoingBytes":0,"incomingTransfers":2,"outgoingTransfers":0,"urlCallers":["ProfilingTests/Void Dispose()"]}]
            """,
            Sent("body"));
        Assert.Empty(Directory.GetFiles(".", "SplunkCurlCallTempFile*"));
    }

    [Theory]
    [InlineData("401 Unauthorized", false, "Splunk KPI upload says you are unauthorized.\n")]
    [InlineData("{\"text\": \"Invalid token\"}", false, "Splunk KPI upload says your token is invalid.\n")]
    [InlineData("", true, "")]
    public void JudgesWhatTheCollectorSays(string output, bool isSuccessful, string message)
    {
        var uploader = new SplunkKpiDataUploader("token", FakeCurl(output));

        Assert.Equal(isSuccessful, uploader.Upload(new Dictionary<string, object?> { ["device"] = "mine" }));

        Assert.EndsWith(message, uploader.SplunkUploadMessages);
        Assert.Contains("\"event\":{\"device\":\"mine\",\"dateTime\":", Sent("body"));
    }

    [Fact]
    public void AMissingToolIsAFailureWithItsReason()
    {
        var uploader = new SplunkKpiDataUploader("token", "no such tool");

        Assert.False(uploader.Upload(null));
        Assert.StartsWith("Splunk upload failed.\n\nBlob: \nException: ", uploader.SplunkUploadMessages);
    }

    /// <summary>A tool that keeps what it gets, and answers with that output.</summary>
    private string FakeCurl(string output)
    {
        var path = Path.Combine(folder, "curl");
        File.WriteAllText(path, $"#!/bin/sh\ncd {folder}\necho \"$@\" > arguments\ncat > input\ncat \"$OLDPWD\"/SplunkCurlCallTempFile* > body\nprintf '{output}'\n");
        if (!OperatingSystem.IsWindows())
        {
            File.SetUnixFileMode(path, UnixFileMode.UserRead | UnixFileMode.UserExecute);
        }

        return path;
    }

    private string Sent(string part) => File.ReadAllText(Path.Combine(folder, part));
}
