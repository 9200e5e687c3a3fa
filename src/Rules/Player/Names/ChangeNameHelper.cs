using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Qdk.Services.ProfanityFilter;

namespace Spirefold;

/// <summary>Says whether a name may be shown to other players. It runs on the device and on the game server.</summary>
public static class ChangeNameHelper
{
    // Every other commit waits meanwhile.
    private static readonly TimeSpan DevicePatience = TimeSpan.FromSeconds(1);

    /// <summary>Without an answer of the profanity filter the server refuses, and the device lets the name pass.</summary>
    public static async Task<TransactionResult> ValidateName(OperationContext context, NameCategory nameCategory, string? name, string? languageCode)
    {
        var environment = context.TransactionContext;
        var answer = environment.ServiceLocator.ProfanityFilter is { } filter
            ? await AwaitAnswer(filter.Service.ContainsProfanity(name, languageCode), environment.ClientServer)
            : null;
        if (answer is not { IsSuccessful: true })
        {
            if (environment.ClientServer == ClientServerType.Server)
            {
                return new TransactionResult(TransactionResultType.ServiceNotResponding, "ProfanityFilter");
            }
        }
        else if (answer.SuccessValue)
        {
            return new TransactionResult(TransactionResultType.NameContainsProfanity, nameCategory.ToString());
        }

        return FindBlacklisted(environment.PlayerNameBlacklist.stringArray, name ?? "") is { } word
            ? new TransactionResult(TransactionResultType.NameContainsBlacklistedText, $"{nameCategory} {word}")
            : new TransactionResult(TransactionResultType.Success);
    }

    private static async Task<Result<bool, ProfanityFilterError>?> AwaitAnswer(Task<Result<bool, ProfanityFilterError>> asked, ClientServerType side) =>
        asked.IsCompleted || side == ClientServerType.Server ? await asked : (await asked.WithTimeout(DevicePatience)).ValueOrDefault;

    // Blanks between the letters hide nothing.
    private static string? FindBlacklisted(string[] words, string name)
    {
        var compact = string.Concat(name.Split(' ', '\t', '\n', '\r'));
        return Array.Find(words, word => compact.Contains(word, StringComparison.OrdinalIgnoreCase));
    }
}
