namespace Spirefold;

/// <summary>Five like buildings become three better ones.</summary>
public sealed class MergeFiveHintController : MergeHintController
{
    private static readonly RecordName<ProtoPrefab> Dialog = new("MergeFiveHint");

    public override RecordName<ProtoPrefab> ID => Dialog;

    public static void Show() => ToDoList.Add(new MergeFiveHintController());
}
