using Quarn.Core.ErrorHandling;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Common;

internal static class IdText
{
    public static bool TryParse(string? text, out long id) =>
        Preconditions.True(StringUtil.TryParseInvariant(text, out id), "unable to parse '{0}' as long", text);
}
