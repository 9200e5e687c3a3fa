using Quarn.Core.JsonUtil;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Tests.Services;

public sealed class IdentityRecordTests
{
    private static readonly DateTime Issued = new(2030, 1, 7, 9, 0, 0, 400, DateTimeKind.Utc);

    [Fact]
    public void AnAccountComesBackAsItWasWritten()
    {
        var account = new AccountDetails(
            new InstallCredentials(long.MaxValue - 1, "s\"1"),
            new GameAccount(true, 7, new Dictionary<Snid, Qid> { [Snid.EmailLogin] = new(5) }, new Pid(long.MaxValue)),
            new QisToken("t1", Issued, Issued.AddHours(2), [AuthenticationMethod.Facebook, AuthenticationMethod.QuarnEmailAuthCode]),
            new UserAccount(new Qid(9), null, new EmailState("a@b.c", true, false), new FacebookState(true), new SiwaState(false, new Qid(3))),
            new SsoToken("t2", Issued),
            new Dictionary<string, object?> { ["list"] = new List<object?> { 1.5, "x", null } });
        var text = account.ToJson().ToString();
        Assert.Equal(account, AccountDetails.Parse(text));
        Assert.NotEqual(account, AccountDetails.Parse(text.Replace("t1", "t3")));
        Assert.Equal(text, Json.Serialize(account.ToJson()));
        Assert.All(["s\\\"1", "t1", "t2"], secret => Assert.DoesNotContain(secret, account.ToString()));
    }

    [Theory]
    [InlineData("""{"issued_at":"abc","token":"t","auth_context":["FB","GPG",null,"GG"],"new":{"a":[1]}}""", "t", 2)]
    [InlineData("""{"token":null,"auth_context":[]}""", null, 0)]
    public void WhatATokenDoesNotKnowIsLeftOut(string json, string? token, int contexts)
    {
        var read = QisToken.Parse(json)!;
        Assert.Equal((token, default, contexts), (read.Token, read.IssuedAt, read.AuthenticationContexts.Count));
    }

    [Theory]
    [InlineData("""{"auth_context":["FB",7]}""")]
    [InlineData("""{"token":7}""")]
    [InlineData("""{"token":[]}""")]
    public void AValueOfAnotherTypeIsAnError(string json) => Assert.Throws<ParseException>(() => QisToken.Parse(json));

    [Theory]
    [InlineData("""{"code":404,"category":"qis.qua.accountNotFound","message":"m","hint":1}""", IdentityServiceErrorCategory.NotFound, null)]
    [InlineData("""{"category":"qis.new.code","detail":"plain"}""", IdentityServiceErrorCategory.Unknown, "plain")]
    [InlineData("""{"category":"qis.auth.securityChallenge","detail":{"game_account_id":"42"}}""", IdentityServiceErrorCategory.SecurityChallenge, """{"game_account_id":"42"}""")]
    public void AnErrorKeepsWhatTheServiceSays(string json, IdentityServiceErrorCategory category, string? detail)
    {
        var error = IdentityServiceError.Parse(json)!;
        Assert.Equal((category, detail), (error.Category, error.Detail));
    }
}
