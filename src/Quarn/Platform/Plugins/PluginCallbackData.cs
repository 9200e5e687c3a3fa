namespace Quarn.Core.EngineUtil;

/// <summary>An answer whose data and error are texts, or missing.</summary>
public class PluginCallbackData(string? callbackId, object? data, object? error) : PluginCallbackResult(callbackId, data, error);
