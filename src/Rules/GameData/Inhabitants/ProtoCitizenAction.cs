using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>An action that a hero can be sent on.</summary>
[ProtoContract]
public sealed partial class ProtoCitizenAction : ProtoData
{
    [ProtoMember(1)] public string? CitizenId { get; set; }

    /// <summary>Hero level from which the action is open.</summary>
    [ProtoMember(2)] public int LevelUnlock { get; set; }

    [ProtoMember(6)] public CitizenActionType Type { get; set; }
    [ProtoMember(7)] public string? TargetBuilding { get; set; }
    [ProtoMember(8)] public ZoneType PrimaryDest { get; set; }
    [ProtoMember(9)] public ZoneType SecondaryDest { get; set; }
    [ProtoMember(14)] public int LootAmount1 { get; set; }
    [ProtoMember(15)] public string? LootCurrency1 { get; set; }
    [ProtoMember(16)] public int LootAmount2 { get; set; }
    [ProtoMember(17)] public string? LootCurrency2 { get; set; }

    /// <summary>Id of a <see cref="ProtoScriptedHeroActions"/>.</summary>
    [ProtoMember(18)] public string? HeroActionId { get; set; }

    /// <summary>What an action pays this player: coins as a share of the purse, everything else by the city's score.</summary>
    public static int GetRewardAmount(IProtoDatabase database, PlayerBlob blob, string currencyId, int amount)
    {
        if (currencyId == PlayerBlob.CurrencyCoinId)
        {
            return blob.Wallet.GetCurrency(currencyId).GetMaxAmount() is { } maximum ? (int)(amount / 100f * maximum) : amount;
        }

        var coefficients = ProtoCityScoreThreshold.ByScore(blob.CityScore.Value, database)?.HeroRewardCoefficients;
        return amount.PrettyScale(coefficients is null ? 1 : coefficients.GetValueOrDefault(currencyId));
    }
}
