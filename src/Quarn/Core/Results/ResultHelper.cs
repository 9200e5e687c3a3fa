using System.Diagnostics.CodeAnalysis;

namespace Quarn.Core.Util;

public static class ResultHelper
{
    /// <summary>Marks the result as checked, for a caller that does not care how it ended.</summary>
    [return: NotNullIfNotNull(nameof(result))]
    public static T? DropErrors<T>(this T? result)
        where T : Result
    {
        result?.PreventUncheckedError();
        return result;
    }
}
