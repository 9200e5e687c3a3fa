using System.Collections;

namespace Spirefold;

/// <summary>The player opens an advisor's page from its card, and completes the project that he finds there.</summary>
public sealed class PayForProject : ProtoActionController
{
    private const int Card = 2;
    private const int Button = 3;

    private readonly StagedHint<State>[] hints;

    public PayForProject() => hints = [new(() => Point(Card), State.City), new(() => Point(Button), State.Page)];

    private enum State
    {
        City,

        /// <summary>A page of projects. The player may close it, and is led back.</summary>
        Page,

        /// <summary>Another screen is open.</summary>
        Unknown,
    }

    private int Done => LocalPlayerInfo.Instance.Blob.ProjectScheduleProgress.GetValueOrDefault(GetString(1) ?? "");

    public override void Enter() => StartRoutine(Watch());

    public override void Finish()
    {
        Array.ForEach(hints, static h => h.Follow(null));
        Controller.AllowAll();
        base.Finish();
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() =>
        [new ValidateId<ProtoPrefab>("2d_arrow"), new ValidateId<ProtoProjectSchedule>("schedule"), new ValidateLocator("card"), new ValidateLocator("button")];

    private IEnumerator Watch()
    {
        var isAside = false;
        for (var before = Done; Done == before;)
        {
            var now = ToDoList.Controller switch
            {
                null => State.City,
                EnhancementDialogController => State.Page,
                _ => State.Unknown,
            };
            Array.ForEach(hints, h => h.Follow(now));
            if (now is State.Page != isAside)
            {
                // In a small window the page needs the room.
                isAside = !isAside;
                AdvisorToast.SetAside(isAside);
            }

            if (now is State.City && new TransformLocator(GetString(Card)).First is { } card)
            {
                Controller.AllowOnlyAndLook(card);
            }
            else
            {
                Controller.AllowAll();
                Controller.enabledUI = now is State.Page ? [.. ToDoList.Controller!.EnabledUI ?? []] : null;
            }

            yield return null;
        }

        IsComplete = true;
    }

    private Engine.SceneObject? Point(int locator) => LessonPointer.Spawn(GetString(0), new TransformLocator(GetString(locator)))?.SceneObject;
}
