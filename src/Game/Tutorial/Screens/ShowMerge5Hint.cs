namespace Spirefold;

public sealed class ShowMerge5Hint : PushGameController<MergeFiveHintController>
{
    protected override void Open() => MergeFiveHintController.Show();
}
