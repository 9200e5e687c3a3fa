/*
 * Sends one count to StatManager each time it binds, with its tokens read from the host at that
 * moment. Binding comes from the events in BindEvents or from ForceBind; changes of the host's
 * values don't lead to a count, because Reads turns down every member.
 */
using System.Globalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Counts that a part of the screen was shown.</summary>
public class UITrackingBinder : UIBinderBase
{
    private bool didStatCall;

    /// <summary>Without it nothing is counted.</summary>
    [Authored] public StatTokenProperty CounterToken { get; set; }

    [Authored] public StatTokenProperty KingdomToken { get; set; }

    [Authored] public StatTokenProperty PhylumToken { get; set; }

    [Authored] public StatTokenProperty ClassToken { get; set; }

    [Authored] public StatTokenProperty FamilyToken { get; set; }

    [Authored] public StatTokenProperty GenusToken { get; set; }

    [Authored] public StatTokenProperty MilestoneToken { get; set; }

    /// <summary>1 where it is no number.</summary>
    [Authored] public StatTokenProperty Value { get; set; }

    [Authored] public bool LimitToOneStatCall { get; set; }

    protected override bool Reads(string member) => false;

    protected override void OnBind()
    {
        // An inactive object returns before the flag is set, so it doesn't use up its single call.
        if (CounterToken.IsEmpty || !SceneObject.Active || (LimitToOneStatCall && didStatCall))
        {
            return;
        }

        didStatCall = true;
        // A Value of "5" counts 5; an empty one, or "2.5", counts 1.
        StatManager.TrackCount(
            CounterToken.Read(HostViewModel),
            KingdomToken.Read(HostViewModel),
            PhylumToken.Read(HostViewModel),
            ClassToken.Read(HostViewModel),
            FamilyToken.Read(HostViewModel),
            GenusToken.Read(HostViewModel),
            MilestoneToken.Read(HostViewModel),
            int.TryParse(Value.Read(HostViewModel), CultureInfo.InvariantCulture, out var value) ? value : 1);
    }
}
