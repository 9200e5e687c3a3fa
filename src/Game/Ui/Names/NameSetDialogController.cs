namespace Spirefold;

/// <summary>Asks for the name for the first time. The player can't leave without one.</summary>
public sealed class NameSetDialogController : NameChangeDialogController
{
    private static readonly RecordName<ProtoPrefab> NameSetDialog = new("NameSetDialog");

    private NameSetDialogController()
        : base(null)
    {
    }

    public override RecordName<ProtoPrefab> ID => NameSetDialog;

    public static void Show() => ToDoList.Add(new NameSetDialogController());

    public override bool OnBackButton() => false;
}
