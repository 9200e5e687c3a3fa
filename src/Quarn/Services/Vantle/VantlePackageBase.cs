namespace Quarn.Qdk.Services.Vantle;

/// <summary>The realtime channel, as the rest of the program reaches it.</summary>
public abstract class VantlePackageBase
{
    public abstract VantleClientBase? Client { get; }
}
