using System.Collections;
using System.Globalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// One step of a running lesson. The runner enters it, asks each frame whether it is complete, and finishes it. What it shows for longer
/// than itself it files with the runner to be undone.
/// </summary>
public abstract partial class ProtoActionController
{
    private readonly List<Routine> routines = [];

    public bool IsComplete { get; protected set; }

    public bool Skipped { get; private set; }

    internal ProtoAction Data { get; private set; } = null!;

    protected FTUEController Controller { get; private set; } = null!;

    protected int StepNumber { get; private set; }

    /// <summary>Whether finishing it is counted.</summary>
    protected virtual bool TrackStat => true;

    public void Bind(FTUEController controller, ProtoAction data, int stepNumber) => (Controller, Data, StepNumber) = (controller, data, stepNumber);

    public abstract void Enter();

    /// <summary>The player passes it over. May be called again and again.</summary>
    public virtual void Skip() => IsComplete = Skipped = true;

    public virtual void Finish()
    {
        routines.ForEach(static r => r.Stop());
        routines.Clear();
        if (TrackStat && !Data.skip)
        {
            StatManager.TrackCount(
                "ftue_automated", Controller.Data.id ?? "unknown", Data.actionType ?? "unknown", StepNumber.ToString(CultureInfo.InvariantCulture), 1);
        }
    }

    /// <summary>The script leaves it out.</summary>
    internal void LeaveOut() => Skipped = true;

    /// <summary>It has failed, and the lesson goes on without it.</summary>
    internal void GiveUp() => IsComplete = Skipped = true;

    /// <summary>Runs until the step is finished at the latest.</summary>
    protected void StartRoutine(IEnumerator routine) => routines.Add(GameComponent.Instance.StartRoutine(routine));
}
