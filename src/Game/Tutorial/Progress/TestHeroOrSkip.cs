namespace Spirefold;

/// <summary>Ends the lesson here when the player has sent a hero to work before, at whatever level that was.</summary>
public sealed class TestHeroOrSkip : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        var player = LocalPlayerInfo.Instance.Blob;
        if (Database.GetDataByTypeAndId<ProtoCitizen>(GetString(0) ?? "") is { } hero
            && CitizenData.FindHero(player, hero) is >= 0 and var index
            && player.Citizens[index].NeglectPoints != int.MaxValue)
        {
            Controller.Skip();
        }
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateId<ProtoCitizen>("citizen")];
}
