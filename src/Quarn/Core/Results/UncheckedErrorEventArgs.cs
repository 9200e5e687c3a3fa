using System.Diagnostics;
using System.Globalization;

namespace Quarn.Core.Util;

public class UncheckedErrorEventArgs(Result result, StackTrace trace) : EventArgs
{
    public Result Result { get; } = result;

    public StackTrace StackTrace { get; } = trace;

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"[Result: {Result}, Stack trace on creation: \n{StackTrace}]");
}
