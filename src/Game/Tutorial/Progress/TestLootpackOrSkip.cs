namespace Spirefold;

/// <summary>Ends the lesson here when the player has no crate of a kind.</summary>
/// <remarks>Offered to lessons: none of the game's has it.</remarks>
public sealed class TestLootpackOrSkip : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        if (LocalPlayerInfo.Instance.Blob.LootPacks.GetValueOrDefault(GetString(0) ?? "") <= 0)
        {
            Controller.Skip();
        }
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateId<ProtoLootPack>("lootpack")];
}
