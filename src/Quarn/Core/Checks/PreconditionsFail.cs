namespace Quarn.Core.ErrorHandling;

/// <summary>Names the logger of failed checks.</summary>
public class PreconditionsFail;
