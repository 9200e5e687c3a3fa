namespace Quarn.Payments.IAP.Impl;

/// <summary>Reads the purchase requests of an earlier version.</summary>
public interface IPurchaseRequestLegacySerializer
{
    /// <summary>Null when they can't be read.</summary>
    PassthroughDataLoadResult? Load();

    bool Exists();

    void Delete();
}
