namespace Spirefold.Engine;

internal sealed class ConditionWait(Func<bool> condition) : CustomWait
{
    public override bool KeepWaiting => !condition();
}
