namespace Quarn.Core.Util;

/// <summary>Memory that is handed over, once, when it is disposed.</summary>
public class OnDisposeStream(Action<OnDisposeStream> actionDispose, Action actionFlush) : MemoryStream
{
    private bool isHandedOver;

    public override void Flush()
    {
        actionFlush();
        base.Flush();
    }

    protected override void Dispose(bool disposing)
    {
        try
        {
            if (disposing && !isHandedOver)
            {
                isHandedOver = true;
                actionDispose(this);
            }
        }
        finally
        {
            base.Dispose(disposing);
        }
    }
}
