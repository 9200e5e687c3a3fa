/*
 * Carries the outcome of loading log rules, either the resulting Config or an error.
 */
namespace Quarn.Core.QLogger;

public class LoadConfigResult
{
    public LoadConfigResult(Config config)
    {
        (IsSuccessful, Error, Config) = (true, QLoggerLoadError.None, config);
    }

    public LoadConfigResult(QLoggerLoadError error)
    {
        // Leaves IsSuccessful false and Config null.
        Error = error;
    }

    public bool IsSuccessful { get; set; }

    public QLoggerLoadError Error { get; set; }

    public Config? Config { get; set; }
}
