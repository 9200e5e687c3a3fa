namespace Quarn.Qdk.Services.Vantle;

/// <summary>A lasting connection on which the services speak first.</summary>
public abstract class VantleClientBase
{
    public abstract event EventHandler? SessionEstablished;

    public abstract bool IsAuthenticated();
}
