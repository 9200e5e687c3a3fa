/*
 * Checks preconditions, which report a failure and return a result, and assertions, which throw
 * unless a callback is set. FailedChecks counts the reports of single preconditions, while
 * MultiPreconditions gathers many failures into one bounded message. The authorization test covers
 * who may name a player.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Check = Quarn.Core.Util.Assert;

namespace Quarn.Tests.Core;

public sealed class PreconditionsTests
{
    [Fact]
    public void AFailureIsReportedOnceWithItsOwnText()
    {
        using var failures = new FailedChecks();

        Assert.Null(Preconditions.True(true, "fine").ErrorMessage);
        // Without arguments the text is not formatted, so the braces stay as they are.
        Assert.Equal("Precondition Failed! Statement is not true. a {0}", Preconditions.True(false, "a {0}").ErrorMessage);
        Assert.Equal("Precondition Failed! Statement is not true. a 1.5", Preconditions.True(false, "a {0}", 1.5).ErrorMessage);
        // Index 1 does not exist with a single argument; the raw text is used instead of a format
        // exception.
        Assert.Equal("Precondition Failed! Statement is not true. a {1}", Preconditions.True(false, "a {1}", 1).ErrorMessage);
        Assert.Equal("Precondition Failed! Object is null when it's supposed to be not null. ", Preconditions.NotNull<object>(null).ErrorMessage);
        Assert.Equal(4, failures.Count);
    }

    [Fact]
    public void ManyFailuresMakeOneBoundedText()
    {
        var checks = new MultiPreconditions();
        // With no checks made the result is a success.
        Assert.True(checks.AsPreconditionsResult());

        // The fixed opening is measured so that the two messages below come to exactly 8192 and
        // 8193 characters: the first is kept whole, the second is cut.
        var intro = Preconditions.True(false).ErrorMessage!.Length;
        checks.True(false, new string('a', 8192 - intro));
        checks.True(false, new string('b', 8193 - intro));
        for (var i = 2; i < 20; i++)
        {
            checks.NotNullOrEmpty("", "{0}", i);
        }

        var lines = checks.ErrorMessage.Split('\n');
        // Twenty failures give sixteen message lines and a last line that counts the other four.
        Assert.Equal(17, lines.Length);
        Assert.EndsWith("aa;", lines[0]);
        Assert.EndsWith("bb...;", lines[1]);
        // The cut text is 8192 characters with its dots, plus the semicolon.
        Assert.Equal(8193, lines[1].Length);
        Assert.EndsWith(" 15", lines[15]);
        Assert.Equal("4 additional error messages not included", lines[16]);
        Assert.False(checks.AsPreconditionsResult());
    }

    [Fact]
    public void AnInternalCallerNamesThePlayerAndAPlayerDoesNot()
    {
        var (player, service, nobody) = (NewClient(), NewClient(), NewClient());
        var session = new ServiceSession(null, new Qid(7), default, default, null);
        session.SetToken("token", DateTime.MaxValue);
        player.SetSession(session);
        service.SetInternalAuth();
        Pid? none = null;

        Assert.True(Preconditions.HasUserOrInternalAuth(player, none));
        // A player's client may not name anyone, not even its own id 7.
        Assert.False(Preconditions.HasUserOrInternalAuth(player, new Pid(7)));
        Assert.True(Preconditions.HasUserOrInternalAuth(service, new Qid(7)));
        // An internal caller has no user of its own, so it must name one.
        Assert.False(Preconditions.HasUserOrInternalAuth(service, none));
        Assert.False(Preconditions.HasUserOrInternalAuth(nobody, none));

        using var failures = new FailedChecks();
        Assert.False(Preconditions.HasUserOrInternalAuth(null));
        Assert.EndsWith(" serviceClient", Assert.Single(failures));
    }

    [Fact]
    public void AFailedAssertionThrowsOrGoesToTheCallback()
    {
        Assert.Equal("Assertion Failed! ", Assert.Throws<AssertionException>(Check.Fail).Message);
        // A null expected value is written as empty text, hence the two spaces.
        Assert.Equal("Assertion Failed!  expected, but 5 actual.", Assert.Throws<AssertionException>(() => Check.Equal(null, 5)).Message);

        var received = new List<string>();
        Check.EnableAssertCallback(e => received.Add(e.Message));
        try
        {
            // With a callback set the failure is handed over and the call returns instead of
            // throwing.
            Check.True(false, "{0} is open", "door");
        }
        finally
        {
            // The callback is static; left in place, it would keep other tests from seeing the
            // exception.
            Check.DisableAssertCallback();
        }

        Assert.Equal(["Assertion Failed! door is open"], received);
    }

    private static ServiceClient NewClient() => new(new WebClientNoOp(), new ServicesSettings());
}
