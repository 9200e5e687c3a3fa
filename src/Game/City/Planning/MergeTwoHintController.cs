namespace Spirefold;

/// <summary>Two like buildings become a better one.</summary>
public sealed class MergeTwoHintController : MergeHintController
{
    private static readonly RecordName<ProtoPrefab> Dialog = new("MergeTwoHint");

    public override RecordName<ProtoPrefab> ID => Dialog;

    public static void Show() => ToDoList.Add(new MergeTwoHintController());
}
