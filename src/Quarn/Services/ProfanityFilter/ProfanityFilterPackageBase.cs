namespace Quarn.Qdk.Services.ProfanityFilter;

/// <summary>The profanity filter, as the rest of the program reaches it.</summary>
public abstract class ProfanityFilterPackageBase
{
    public abstract ProfanityFilterServiceBase Service { get; }
}
