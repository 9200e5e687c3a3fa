/*
 * Checks the result type that carries either a value or an error. Some reads mark a result as
 * checked and others don't, the wrong side gives a default, and combinators hand an error on as
 * the same object. Creating an error also raises a static event, so a listener has to be removed
 * after use.
 */
using Quarn.Core.Util;

namespace Quarn.Tests.Core;

public sealed class ResultTests
{
    private enum Failure
    {
        None,
        Broken,
    }

    [Fact]
    public void ReadingTheOutcomeMarksTheResultAsChecked()
    {
        var result = Result<int, Failure>.Error(Failure.Broken);

        Assert.Equal("Error: Error=Broken, Message=Broken.", result.ToString());
        Assert.Equal(0, result.SuccessValue);
        // Printing, reading the value and peeking all leave the mark unset; only IsSuccessful
        // below sets it.
        Assert.False(result.PeekSuccessful() || result.IsErrorChecked);

        Assert.False(result.IsSuccessful);
        Assert.True(result.IsErrorChecked);
        Assert.Same(result, result.ResetErrorCheck());
        Assert.False(result.IsErrorChecked);
    }

    [Fact]
    public void TheWrongSideGivesADefaultAndAFailedCheck()
    {
        using var failures = new FailedChecks();

        // Each read of the missing side gives the type's default (None, null or 0) and one failed
        // check, three in all.
        Assert.Equal(Failure.None, Result<int, Failure>.Success(3).ErrorValue);
        Assert.Null(Result.Success().ErrorValue);
        Assert.Equal(0, Result<int, Failure>.Error(Failure.Broken).SuccessValue);
        Assert.Equal(3, failures.Count);
    }

    [Fact]
    public void AnErrorTakesTheFirstMessageThereIs()
    {
        var inner = new ErrorInfo(null, "inner");
        var e = new InvalidOperationException("thrown");

        // Only null counts as absent, so an empty message still wins. After it come the error
        // code, the inner error, the exception and finally empty text.
        Assert.Equal("", new ErrorInfo(Failure.Broken, "", inner, e).Message);
        Assert.Equal("Broken", new ErrorInfo(Failure.Broken, null, inner, e).Message);
        Assert.Equal("inner", new ErrorInfo(null, null, inner, e).Message);
        Assert.Equal("thrown", new ErrorInfo(null, null, null, e).Message);
        Assert.Equal("", new ErrorInfo(null).Message);
        Assert.Equal("Error=Broken, Message=x.  Inner Error: \nError=, Message=inner.", new ErrorInfo(Failure.Broken, "x", inner).ToString());
    }

    [Fact]
    public void CombinatorsPassErrorsOn()
    {
        var good = Result<int, Failure>.Success(2);
        var bad = Result<int, Failure>.Error(Failure.Broken, "why");

        Assert.Equal("4", good.Map(value => $"{value * 2}").SuccessValue);
        // Map has no value to convert here and passes on the very same error object.
        Assert.Same(bad.ErrorInfo, bad.Map(value => $"{value}").ErrorInfo);
        // The message comes from the new code (Broken is 1), not from the earlier "why".
        Assert.Equal("code 1", bad.MapError(code => $"code {(int)code}").ErrorInfo!.Message);
        // And returns the first error, or the second result if there is none; Or returns the first
        // success.
        Assert.Same(bad, good.And(bad));
        Assert.Same(bad, bad.And(good));
        Assert.Same(good, good.Or(bad));
        Assert.Same(good, bad.Or(good));
        Assert.Equal(9, bad.SuccessOrElse(9));
        Assert.Throws<Exception>(() => bad.SuccessOrThrow());
    }

    [Fact]
    public void EveryErrorIsAnnouncedOnce()
    {
        var announced = new List<Result>();
        // If the sender is not the result itself, a success is recorded instead, which makes the
        // comparison fail.
        EventHandler<ResultEventArgs> listen = (sender, e) => announced.Add(sender == e.Result ? e.Result : Result.Success());
        Result.AnyError += listen;
        try
        {
            Result<Failure>.Success();
            // The error is created while the arguments are evaluated, so it is announced before
            // the lists are compared. The success above must not appear.
            Assert.Equal([Result<Failure>.Error(Failure.Broken)], announced);
        }
        finally
        {
            Result.AnyError -= listen;
        }
    }
}
