/*
 * Tests a condition and hands a mismatch to Raise, which builds one text and either throws it or
 * passes it to the callback. With a callback installed a failed check returns like a passed one,
 * so the code after it runs on unless the callback itself throws. A caller's message takes the
 * place of the default text, so the compared values then appear only if the caller passes them as
 * arguments.
 */
using System.Collections;
using System.Globalization;
using Spirefold.Engine;

namespace Quarn.Core.Util;

/// <summary>Checks that throw an <see cref="AssertionException"/>, or hand it to the installed callback and return.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class Assert
{
    private static readonly PerHost<Action<AssertionException>?> assertCallback = new();

    public static void True(bool b, string? msg = null, params object?[] args)
    {
        if (!b)
        {
            Raise($"Statement not true.", msg, args);
        }
    }

    public static void False(bool b, string? msg = null, params object?[] args)
    {
        if (b)
        {
            Raise($"Statement not false.", msg, args);
        }
    }

    public static void Null(object? o, string? msg = null, params object?[] args)
    {
        if (o is not null)
        {
            Raise($"Object is not null, when it's supposed to be null.", msg, args);
        }
    }

    public static void NotNull(object? o, string? msg = null, params object?[] args)
    {
        if (o is null)
        {
            Raise($"Object is null, when it's suppose to be not null.", msg, args);
        }
    }

    public static void Equal(object? expected, object? actual, string? msg = null, params object?[] args)
    {
        // Uses the expected value's own Equals, so a boxed int 1 does not equal a boxed long 1.
        // Two nulls are equal.
        if (!object.Equals(expected, actual))
        {
            Raise($"{expected} expected, but {actual} actual.", msg, args);
        }
    }

    public static void NotEqual(object? notExpected, object? actual, string? msg = null, params object?[] args)
    {
        if (object.Equals(notExpected, actual))
        {
            Raise($"{actual} is equal to expected.", msg, args);
        }
    }

    public static void Same(object? expected, object? actual, string? msg = null, params object?[] args)
    {
        // A value type is boxed anew for each argument, so Same(1, 1) fails; compare such values
        // with Equal.
        if (!ReferenceEquals(expected, actual))
        {
            Raise($"{expected} expected, but is not same as {actual} actual.", msg, args);
        }
    }

    public static void NotSame(object? expected, object? actual, string? msg = null, params object?[] args)
    {
        if (ReferenceEquals(expected, actual))
        {
            Raise($"{expected} expected, but is same as {expected} actual.", msg, args);
        }
    }

    /// <summary>
    /// The empty default leaves just the prefix in the text. The overload below gives its fixed
    /// sentence when its message is null.
    /// </summary>
    public static void Fail() => Raise($"", null, []);

    public static void Fail(string? msg, params object?[] args) => Raise($"Should not reach this point.", msg, args);

    /// <summary>Checks nothing; <see cref="Equal"/> is the check.</summary>
    public static void Equals(object? expected, object? actual, string? msg, params object?[] args)
    {
    }

    /// <summary>A routine that ends at once without calling the check.</summary>
    public static IEnumerator Becomes(object? expected, Func<object?> check, float time, string? msg = null, params object?[] args) =>
        Becomes(expected, check, TimeSpan.FromSeconds(time), msg, args);

    /// <inheritdoc cref="Becomes(object?, Func{object?}, float, string?, object?[])"/>
    public static IEnumerator Becomes(object? expected, Func<object?> check, TimeSpan time, string? msg = null, params object?[] args)
    {
        yield break;
    }

    public static void EnableAssertCallback(Action<AssertionException> callback) => assertCallback.Value = callback;

    public static void DisableAssertCallback() => assertCallback.Value = null;

    /// <summary>
    /// Takes the default as a FormattableString so that its values are formatted in the invariant
    /// culture and not in that of the thread.
    /// </summary>
    private static void Raise(FormattableString defaultText, string? msg, object?[] args)
    {
        var culture = CultureInfo.InvariantCulture;
        // A given message is a composite format even without arguments, so a literal brace in it
        // must be doubled.
        var text = msg is null ? defaultText.ToString(culture) : string.Format(culture, msg, args);
        var failure = new AssertionException($"Assertion Failed! {text}");
        if (assertCallback.Value is not { } callback)
        {
            throw failure;
        }

        callback(failure);
    }
}
