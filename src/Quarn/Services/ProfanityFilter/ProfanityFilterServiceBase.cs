using Quarn.Core.Util;

namespace Quarn.Qdk.Services.ProfanityFilter;

/// <summary>Knows the words that other players should not have to read.</summary>
public abstract class ProfanityFilterServiceBase
{
    public abstract Task<Result<bool, ProfanityFilterError>> ContainsProfanity(string? text, string? languageCode);
}
