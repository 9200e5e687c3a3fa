using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;

namespace TransactionSystem;

/// <summary>A setting of the game data that steers transactions, as JSON. It is read anew after every change of the data.</summary>
public sealed class TransactionControlBlock : IDisposable
{
    private readonly IProtoDatabase protodb;
    private IReadOnlyDictionary<string, object?>? data;

    public TransactionControlBlock(IProtoDatabase protodb)
    {
        ArgumentNullException.ThrowIfNull(protodb);
        this.protodb = protodb;
        protodb.Changed += Forget;
    }

    /// <summary>Empty when there is no such setting, or none that can be read.</summary>
    public IReadOnlyDictionary<string, object?> Data => data ??= Read();

    public void Dispose() => protodb.Changed -= Forget;

    private void Forget(object? sender, EventArgs args) => data = null;

    private Dictionary<string, object?> Read()
    {
        if (protodb.GetSetting(Settings.TransactionControl) is { } setting)
        {
            try
            {
                return Json.Deserialize(setting.stringValue ?? "") as Dictionary<string, object?> ?? [];
            }
            catch (Exception exception)
            {
                Log<TransactionControlBlock>.Error(exception, "Failed to parse transaction_control.");
            }
        }

        return [];
    }
}
