using System.Globalization;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;

namespace Spirefold;

/// <summary>Notes that the player has come so far.</summary>
public sealed class StatTrackMilestone : ProtoActionController
{
    public override void Enter() => IsComplete = true;

    public override void Finish()
    {
        StatManager.TrackMilestone(GetString(0) ?? "", GetInt(1).ToString("G7", CultureInfo.InvariantCulture), ModelRoot.Instance, isRepeatingMilestone: false)
            .LogIfAnyErrors(Log<StatTrackMilestone>.Instance, "Noting a milestone");
        base.Finish();
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateString("milestone"), new ValidateInt("value")];
}
