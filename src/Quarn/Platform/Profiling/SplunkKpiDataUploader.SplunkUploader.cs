using Quarn.Core.ErrorHandling;

namespace Quarn.Core.Util;

public partial class SplunkKpiDataUploader
{
    /// <summary>One upload, through the curl tool. The body travels in a file, the token over standard input: neither fits on a command line.</summary>
    public sealed class SplunkUploader(string splunkToken, string curlPath) : IDisposable
    {
        private const int MaxQuotedPayload = 512;

        private static readonly (string Output, string Message)[] Refusals =
        [
            ("Invalid token", "Splunk KPI upload says your token is invalid."),
            ("401 Unauthorized", "Splunk KPI upload says you are unauthorized."),
        ];

        public bool IsDisposed { get; private set; }

        public string SplunkToken { get; } = splunkToken;

        public string CurlPath { get; } = curlPath;

        public string? Payload { get; private set; }

        public string? DataFileName { get; private set; }

        /// <summary>As much of the payload as messages quote.</summary>
        public string LogPayload => Payload is { Length: > MaxQuotedPayload } ? Payload[..MaxQuotedPayload] : Payload ?? "";

        private static string Address => $"http://{Read("SPLUNK_HOST")}:8088/services/collector/event";

        private string AuthorizationConfig =>
            $"header = \"Authorization: Splunk {SplunkToken.Replace(@"\", @"\\").Replace("\"", "\\\"")}\"\n";

        public bool Call(string? payload, out string messages)
        {
            if (!Preconditions.False(IsDisposed, "disposed"))
            {
                messages = "Invoked when disposed";
                return false;
            }

            var arguments = "--include --request POST --config -";
            if (payload is not null)
            {
                WriteDataFile(payload);
                arguments += $" --data-binary \"@{DataFileName}\"";
            }

            try
            {
                var results = CommandLine.RunAndThrowOnError(CurlPath, $"{arguments} {Address}", AuthorizationConfig);
                return Judge(results, out messages);
            }
            catch (Exception e)
            {
                messages = $"Splunk upload failed.\n\nBlob: {LogPayload}\nException: {e.Message}";
                return false;
            }
        }

        /// <summary>Removes the data file.</summary>
        public void Clean()
        {
            if (DataFileName is not null)
            {
                File.Delete(DataFileName);
            }
        }

        public void Dispose()
        {
            if (!IsDisposed)
            {
                Clean();
                IsDisposed = true;
            }
        }

        private void WriteDataFile(string payload)
        {
            Clean();
            Payload = payload;
            DataFileName = $"SplunkCurlCallTempFile{payload.Length}";
            File.WriteAllText(DataFileName, payload);
        }

        private bool Judge(CommandLineResults results, out string messages)
        {
            var output = results.StdOut ?? "";
            var refusal = Refusals.FirstOrDefault(refusal => output.Contains(refusal.Output)).Message;
            messages = refusal is not null ? $"Splunk upload failed.\n\nBlob: {LogPayload}\n{refusal}\n"
                : output.Length > 0 ? $"Blob: {LogPayload}\n{results.CombinedOutput}\n"
                : "";
            return refusal is null;
        }
    }
}
