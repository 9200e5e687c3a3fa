namespace Quarn.Core.Util;

public class ResultEventArgs(Result result) : EventArgs
{
    public Result Result { get; } = result;
}
