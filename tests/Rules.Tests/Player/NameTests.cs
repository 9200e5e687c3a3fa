using Rules.Tests.Transactions;
using Quarn.Core.Util;
using Quarn.Qdk.Services.ProfanityFilter;

namespace Rules.Tests.Player;

public sealed class NameTests
{
    [Theory]
    [InlineData("Ana", false, ClientServerType.Server, TransactionResultType.Success, null)]
    [InlineData("Ana", null, ClientServerType.Client, TransactionResultType.Success, null)]
    [InlineData("Ana", null, ClientServerType.Server, TransactionResultType.ServiceNotResponding, "ProfanityFilter")]
    [InlineData("Ana", true, ClientServerType.Client, TransactionResultType.NameContainsProfanity, "PlayerName")]
    [InlineData("a D\tm in", false, ClientServerType.Client, TransactionResultType.NameContainsBlacklistedText, "PlayerName admin")]
    [InlineData("a D\tm in", null, ClientServerType.Client, TransactionResultType.NameContainsBlacklistedText, "PlayerName admin")]
    public async Task ANameMustBeDecent(string name, bool? isProfane, ClientServerType side, TransactionResultType expected, string? message)
    {
        var blob = PlayerTestData.CreateBlob(("BlacklistedPlayerNames", new ProtoSetting("BlacklistedPlayerNames", "root; admin")));
        var world = new TransactionWorld(blob, side) { Services = { ProfanityFilter = new ProfanityFilterContainerPackage(new Filter(isProfane)) } };
        using var context = new OperationContext(OperationType.Other, new OperationLog(), world.Context, null, c => new BlobContext(c, blob));

        var result = await ChangeNameHelper.ValidateName(context, NameCategory.PlayerName, name, "en");

        Assert.Equal((expected, message), (result.ResultType, result.Message));
    }

    [Fact]
    public void OnlyBadWordsAreHidden() => Assert.Equal(
        "Tom 717, Anna 455, Putto, Rappe, Fager, Fukes, ****, ****** und *******",
        LocalProfanityFilter.Filter("Tom 717, Anna 455, Putto, Rappe, Fager, Fukes, sh1t, Fuuuck und Scheiße"));

    /// <summary>Without an answer the service is down.</summary>
    private sealed class Filter(bool? answer) : ProfanityFilterService(null!)
    {
        public override Task<Result<bool, ProfanityFilterError>> ContainsProfanity(string? text, string? languageCode) => Task.FromResult(answer is { } isProfane
            ? Result<bool, ProfanityFilterError>.Success(isProfane)
            : Result<bool, ProfanityFilterError>.Error(ProfanityFilterError.InternalError));
    }
}
