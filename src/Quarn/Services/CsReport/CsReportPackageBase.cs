namespace Quarn.Qdk.Services.CsReport;

/// <summary>The service for reports about players, as the rest of the program reaches it.</summary>
public abstract class CsReportPackageBase
{
    public abstract CsReportServiceBase Service { get; }
}

/// <summary>Tells customer support about other players.</summary>
public abstract class CsReportServiceBase;
