namespace Spirefold;

public sealed class ShowMerge2Hint : PushGameController<MergeTwoHintController>
{
    protected override void Open() => MergeTwoHintController.Show();
}
