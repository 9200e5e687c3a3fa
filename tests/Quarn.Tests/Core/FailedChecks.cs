using Quarn.Core.ErrorHandling;

namespace Quarn.Tests.Core;

/// <summary>Collects the texts of the checks that fail while it lives.</summary>
public sealed class FailedChecks : List<string>, IDisposable
{
    public FailedChecks() => Preconditions.EnablePreconditionFailCallback(Add);

    public void Dispose() => Preconditions.DisablePreconditionFailCallback();
}
