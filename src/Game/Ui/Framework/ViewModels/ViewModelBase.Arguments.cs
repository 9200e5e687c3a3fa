/*
 * Unpacks an untyped model array into typed variables in one call, so that an override of
 * Initialize can check and read its models together. The overloads differ only in how many
 * elements they take, from one to eight, and share no state. Each first satisfies the compiler
 * about its out parameters without writing to them, then matches the whole array against a list
 * pattern, and copies the matched values out only on success. A mismatch is neither thrown nor
 * logged here; the caller learns of it from the result alone.
 */
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Spirefold;

/// <summary>
/// Taking models apart: true when there are exactly as many as asked for, each of its type and none null.
/// Otherwise the variables keep what they held.
/// </summary>
public abstract partial class ViewModelBase
{
    /// <summary>
    /// With T1 as string, ["a"] gives true, while null, an empty array, [null], [5] and ["a", "b"]
    /// give false.
    /// </summary>
    public static bool ValidateArguments<T1>(object?[]? models, [NotNullWhen(true)] out T1? a1)
    {
        // C# demands that an out parameter be assigned before the return; this counts as that but
        // writes nothing. Assigning default instead would wipe the caller's variable on failure.
        Unsafe.SkipInit(out a1);
        // A list pattern fails on a null array and on any other length, and a type pattern fails
        // on a null element, so no separate checks are needed.
        if (models is not [T1 m1])
        {
            return false;
        }

        a1 = m1;
        return true;
    }

    public static bool ValidateArguments<T1, T2>(object?[]? models, [NotNullWhen(true)] out T1? a1, [NotNullWhen(true)] out T2? a2)
    {
        Unsafe.SkipInit(out a1);
        Unsafe.SkipInit(out a2);
        // Types must fit by position, and numbers aren't converted: ["a", 3] fits string and int,
        // but not string and long.
        if (models is not [T1 m1, T2 m2])
        {
            return false;
        }

        (a1, a2) = (m1, m2);
        return true;
    }

    public static bool ValidateArguments<T1, T2, T3>(object?[]? models, [NotNullWhen(true)] out T1? a1, [NotNullWhen(true)] out T2? a2, [NotNullWhen(true)] out T3? a3)
    {
        Unsafe.SkipInit(out a1);
        Unsafe.SkipInit(out a2);
        Unsafe.SkipInit(out a3);
        // The elements go into locals first, so a mismatch in the third leaves a1 and a2 untouched
        // as well.
        if (models is not [T1 m1, T2 m2, T3 m3])
        {
            return false;
        }

        (a1, a2, a3) = (m1, m2, m3);
        return true;
    }

    public static bool ValidateArguments<T1, T2, T3, T4>(object?[]? models, [NotNullWhen(true)] out T1? a1, [NotNullWhen(true)] out T2? a2, [NotNullWhen(true)] out T3? a3, [NotNullWhen(true)] out T4? a4)
    {
        Unsafe.SkipInit(out a1);
        Unsafe.SkipInit(out a2);
        Unsafe.SkipInit(out a3);
        Unsafe.SkipInit(out a4);
        if (models is not [T1 m1, T2 m2, T3 m3, T4 m4])
        {
            return false;
        }

        (a1, a2, a3, a4) = (m1, m2, m3, m4);
        return true;
    }

    public static bool ValidateArguments<T1, T2, T3, T4, T5>(object?[]? models, [NotNullWhen(true)] out T1? a1, [NotNullWhen(true)] out T2? a2, [NotNullWhen(true)] out T3? a3, [NotNullWhen(true)] out T4? a4, [NotNullWhen(true)] out T5? a5)
    {
        Unsafe.SkipInit(out a1);
        Unsafe.SkipInit(out a2);
        Unsafe.SkipInit(out a3);
        Unsafe.SkipInit(out a4);
        Unsafe.SkipInit(out a5);
        if (models is not [T1 m1, T2 m2, T3 m3, T4 m4, T5 m5])
        {
            return false;
        }

        (a1, a2, a3, a4, a5) = (m1, m2, m3, m4, m5);
        return true;
    }

    public static bool ValidateArguments<T1, T2, T3, T4, T5, T6>(object?[]? models, [NotNullWhen(true)] out T1? a1, [NotNullWhen(true)] out T2? a2, [NotNullWhen(true)] out T3? a3, [NotNullWhen(true)] out T4? a4, [NotNullWhen(true)] out T5? a5, [NotNullWhen(true)] out T6? a6)
    {
        Unsafe.SkipInit(out a1);
        Unsafe.SkipInit(out a2);
        Unsafe.SkipInit(out a3);
        Unsafe.SkipInit(out a4);
        Unsafe.SkipInit(out a5);
        Unsafe.SkipInit(out a6);
        if (models is not [T1 m1, T2 m2, T3 m3, T4 m4, T5 m5, T6 m6])
        {
            return false;
        }

        (a1, a2, a3, a4, a5, a6) = (m1, m2, m3, m4, m5, m6);
        return true;
    }

    public static bool ValidateArguments<T1, T2, T3, T4, T5, T6, T7>(object?[]? models, [NotNullWhen(true)] out T1? a1, [NotNullWhen(true)] out T2? a2, [NotNullWhen(true)] out T3? a3, [NotNullWhen(true)] out T4? a4, [NotNullWhen(true)] out T5? a5, [NotNullWhen(true)] out T6? a6, [NotNullWhen(true)] out T7? a7)
    {
        Unsafe.SkipInit(out a1);
        Unsafe.SkipInit(out a2);
        Unsafe.SkipInit(out a3);
        Unsafe.SkipInit(out a4);
        Unsafe.SkipInit(out a5);
        Unsafe.SkipInit(out a6);
        Unsafe.SkipInit(out a7);
        if (models is not [T1 m1, T2 m2, T3 m3, T4 m4, T5 m5, T6 m6, T7 m7])
        {
            return false;
        }

        (a1, a2, a3, a4, a5, a6, a7) = (m1, m2, m3, m4, m5, m6, m7);
        return true;
    }

    /// <summary>
    /// An array of nine fails here too; taking it would need a further overload with one more
    /// SkipInit, pattern element and assignment.
    /// </summary>
    public static bool ValidateArguments<T1, T2, T3, T4, T5, T6, T7, T8>(object?[]? models, [NotNullWhen(true)] out T1? a1, [NotNullWhen(true)] out T2? a2, [NotNullWhen(true)] out T3? a3, [NotNullWhen(true)] out T4? a4, [NotNullWhen(true)] out T5? a5, [NotNullWhen(true)] out T6? a6, [NotNullWhen(true)] out T7? a7, [NotNullWhen(true)] out T8? a8)
    {
        Unsafe.SkipInit(out a1);
        Unsafe.SkipInit(out a2);
        Unsafe.SkipInit(out a3);
        Unsafe.SkipInit(out a4);
        Unsafe.SkipInit(out a5);
        Unsafe.SkipInit(out a6);
        Unsafe.SkipInit(out a7);
        Unsafe.SkipInit(out a8);
        if (models is not [T1 m1, T2 m2, T3 m3, T4 m4, T5 m5, T6 m6, T7 m7, T8 m8])
        {
            return false;
        }

        (a1, a2, a3, a4, a5, a6, a7, a8) = (m1, m2, m3, m4, m5, m6, m7, m8);
        return true;
    }
}
